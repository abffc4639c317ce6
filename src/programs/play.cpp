#include <cstdio>

int main()
{
    std::fputs("No level can be played yet.\n", stderr);
    return 1;
}
