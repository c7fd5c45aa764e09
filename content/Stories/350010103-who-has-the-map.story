title   Who Has the Map?

place   lit stage
enter   Hinori
Hinori: One more step!
