// A year in the life of three players: which sale each of them was offered on which day, for how much, and
// what ended it. Whoever changes a rule sees in the table what it does to them.
#include "framework/time/time_utils.h"
#include "game/sales/sale_manager.h"
#include "game/shops/economy_fixture.h"
#include "game/shops/payments_manager.h"
#include "game/shops/pricelist_manager.h"
#include "support/recorded.h"

#include <fmt/chrono.h>
#include <fmt/format.h>

#include <array>
#include <string>
#include <utility>
#include <vector>

namespace game {
namespace {

using namespace std::chrono;

// Where clocks are put forward in spring and back in autumn.
struct Zone {
    int winterHours;
    sys_days summerBegins{};
    sys_days summerEnds{};
};

class LocalClock final : public Clock {
public:
    LocalClock(ScriptedClock& clock, Zone zone) : clock_(clock), zone_(zone) {}

    double realTime() const override { return clock_.realTime(); }
    double stopwatch() override { return clock_.stopwatch(); }
    std::int64_t utcMilliseconds() const override { return clock_.utcMilliseconds(); }
    int zoneSeconds(std::int64_t utc) const override {
        sys_time<milliseconds> now{milliseconds(utc)};
        bool isSummer = now >= zone_.summerBegins && now < zone_.summerEnds;
        return (zone_.winterHours + (isSummer ? 1 : 0)) * 3600;
    }

private:
    ScriptedClock& clock_;
    Zone zone_;
};

struct Customer {
    const char* title;
    Zone zone;
    bool (*buys)(int sale); // the how-manieth he is offered
    int dayOfWrongClock = -1;
};

class SalesYearTest : public EconomyTest {
public:
    static constexpr sys_days firstDay = 2024y / March / 1; // a Friday
    static constexpr int days = 365;
    using Diary = std::array<std::string, days>;

    Diary live(const Customer& customer) {
        engine::resetProcess();
        startGame();
        clock.setUtcMilliseconds(milliseconds(firstDay.time_since_epoch()).count() -
                                 TimeUtilsMS::hours(customer.zone.winterHours));
        LocalClock local(clock, customer.zone);
        ClockScope scope(local);
        PaymentsManager::Instance().init();
        player().created = TimeUtilsMS::Now();
        Diary diary;
        offered_ = 0;
        seen_ = nullptr;
        for (std::string& today : diary) {
            auto day = static_cast<int>(&today - diary.data());
            player().level.assign(static_cast<std::size_t>(2 + 2 * day), 100);
            if (day == customer.dayOfWrongClock) { // three years ahead, for an hour
                std::int64_t now = TimeUtilsMS::Now();
                clock.setUtcMilliseconds(now + TimeUtilsMS::days(1000));
                look(customer, today);
                clock.setUtcMilliseconds(now);
                add(today, "(the clock was wrong)");
            }
            LocalTime midnight{
                local_days((firstDay + std::chrono::days(day + 1)).time_since_epoch())};
            while (TimeUtilsMS::Now() < TimeUtilsMS::getTime(midnight)) {
                look(customer, today);
                clock.pass(1800);
            }
        }
        return diary;
    }

private:
    template <class... Values>
    static void add(std::string& today, fmt::format_string<Values...> text, Values&&... values) {
        today += (today.empty() ? "" : " ") + fmt::format(text, std::forward<Values>(values)...);
    }
    static std::string timeOf(std::int64_t time) {
        return TimeUtilsMS::getDateAndTimeString(time).substr(11, 5);
    }

    void look(const Customer& customer, std::string& today) {
        std::shared_ptr<const Sale> sale = SaleManager::Instance().getActiveSale();
        if (sale == seen_) {
            return;
        }
        if (seen_) {
            add(today, "until {}", timeOf(TimeUtilsMS::Now()));
        }
        seen_ = sale;
        if (!sale) {
            return;
        }
        const SaleOffer& offer = sale->offer;
        today += today.empty() ? "" : ";";
        add(today, "{} {} {} {}", timeOf(TimeUtilsMS::Now()), sale->info.saleId,
            offer.price().toString(), SaleManager::formatDiscount(offer.discount));
        if (customer.buys(++offered_)) {
            const Purchase* paid =
                PricelistManager::Instance().pricelist().getPaymentPurchaseById(offer.purchaseId);
            player().paymentHistory.push_back(paid->price);
            player().lastPaymentDate = TimeUtilsMS::Now();
            SaleManager::Instance().endSaleIfItIsActive(offer.purchaseId);
            seen_ = nullptr;
            add(today, "BOUGHT");
        }
    }

    std::shared_ptr<const Sale> seen_;
    int offered_ = 0;
};

TEST_F(SalesYearTest, IsAsTheTableSays) {
    constexpr std::array customers{
        Customer{"Berlin, never pays",
                 {1, 2024y / March / 31, 2024y / October / 27},
                 [](int) { return false; }},
        Customer{"Tokyo, pays once", {9}, [](int sale) { return sale == 3; }, 200},
        Customer{"New York, pays often",
                 {-5, 2024y / March / 10, 2024y / November / 3},
                 [](int sale) { return sale % 4 == 1; }},
    };
    std::string table;
    std::array<Diary, customers.size()> diaries;
    for (std::size_t i = 0; i < customers.size(); ++i) {
        diaries[i] = live(customers[i]);
        table += fmt::format("{}: {}\n", i + 1, customers[i].title);
    }
    for (int day = 0; day < days; ++day) {
        table += fmt::format("\n{:%a %d %b}\n", firstDay + std::chrono::days(day));
        for (std::size_t i = 0; i < diaries.size(); ++i) {
            if (const std::string& seen = diaries[i][static_cast<std::size_t>(day)];
                !seen.empty()) {
                table += fmt::format("  {}: {}\n", i + 1, seen);
            }
        }
    }
    expectRecorded("tests/game/sales/year.txt", table);
}

} // namespace
} // namespace game
