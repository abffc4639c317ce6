CREATE TABLE accounts (player TEXT PRIMARY KEY, device TEXT UNIQUE, record TEXT, last_answer INTEGER, login INTEGER, bonus_day INTEGER, reset_time INTEGER, reset_lead INTEGER);
CREATE TABLE actions (player TEXT, action TEXT, count INTEGER, PRIMARY KEY (player, action)) WITHOUT ROWID;
CREATE TABLE payments (payment TEXT PRIMARY KEY, player TEXT, product TEXT, accepted INTEGER);
CREATE TABLE tokens (token TEXT PRIMARY KEY, player TEXT);
CREATE TABLE level_events (player TEXT, time INTEGER, event TEXT);
INSERT INTO accounts VALUES ('5e1c2f0a-7b1d-4a6e-9c55-0f2d6b8a1234', 'ZSgXCdrPjbDJhbhNk3A8lppDTdM=', '{"playerId":"5e1c2f0a-7b1d-4a6e-9c55-0f2d6b8a1234","name":"","avatar":1,"photo":null,"nick":"Ann","farmName":"Larkfield","petName":"Tip","vid":null,"builder":{},"tasks":[{"id":1,"end":0}],"launch":3,"coins":150,"crystals":4,"experience":0,"level":[50,100],"localTime":false,"booster":[1],"pendingPayments":[],"serverNow":1699999990000,"created":1699000000000,"prev_launch":1699900000000,"day":0}', 1699999990000, 1699900000000, 19675, 0, 0);
INSERT INTO actions VALUES ('5e1c2f0a-7b1d-4a6e-9c55-0f2d6b8a1234', '{"type":3,"data":{"coins":10},"time":1699999985000}', 1);
INSERT INTO tokens VALUES ('ycMQCUo2//egV2bvwPrzlsVcP/k=', '5e1c2f0a-7b1d-4a6e-9c55-0f2d6b8a1234');
