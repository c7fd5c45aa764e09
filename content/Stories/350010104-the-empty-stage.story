title   The Empty Stage

place   lit stage
enter   Hinori
Hinori: One more step!
