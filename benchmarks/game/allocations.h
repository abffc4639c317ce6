#pragma once

// How often this thread has allocated memory so far.
int allocationCount();
