#pragma once

// How often this test program has allocated memory so far.
int allocationCount();
