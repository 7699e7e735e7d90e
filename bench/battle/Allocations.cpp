#include "../runstate/Allocations.cpp"
