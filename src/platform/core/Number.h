#pragma once

#include <string>
#include <string_view>

namespace korvadia {

// To 32 bits: the fraction is cut, what is too large wraps around, and NaN and infinity give 0.
int toInt(double number);
unsigned toUint(double number);
int toInt(std::string_view text);  // 0 unless the text is a number

// For a sum or product of outside numbers, reckoned as double: what is too large stays the largest int. NaN gives 0.
int boundedInt(double number);
int difference(double from, double taken);  // from - taken, within the range of an int
int divideUp(double number, double by);     // 61 / 60 gives 2, and a division by 0 gives 0

// Three roundings that give different results, so none stands for another. Pass the result to toInt() where an int is
// wanted.
double roundUp(double number);       // -2.7 gives -2
double cutFraction(double number);   // -2.7 gives -2, 2.7 gives 2
double roundNearest(double number);  // halves go up: -2.5 gives -2

// The shortest text that reads back as the same number: 50, 33.25, 0.5.
std::string toText(double number);
double toNumber(std::string_view text);          // NaN unless the text is a number
double toLeadingInteger(std::string_view text);  // 12 of "12 towns"; NaN if the text begins with no number

}  // namespace korvadia
