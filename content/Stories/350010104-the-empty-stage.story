title   The Empty Stage

place   stage
enter   Hinori
Hinori: One more step!
