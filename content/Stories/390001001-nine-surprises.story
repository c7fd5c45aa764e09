title   Nine Surprises
guest   The piano

place   backstage
music   cheeky
You: (Today something is the matter. Behind each of the nine doors somebody is whispering.)
enter   Hinori middle, joyful
Hinori joyful, shaking: Good morning, <firstname>! Nothing is happening! I think!
noise   running
leave   Hinori, running
enter   Rui middle, gentle
Rui gentle, other: Ten to one that you suspect nothing, boss.
leave   Rui
enter   Yomogi middle, worried
Yomogi worried, drop: There are three things that I may not tell you. Oh dear. Now you know how many.
leave   Yomogi
noise   thud
Kuko: Who has moved the CAKE?
pause   1
place   hall, night
music   ends
pause   1
noise   switch
place   hall, at once
enter   Hinori far left, joyful
enter   Kuko left, worried
enter   Beniko right, worried, other
enter   Orine far right, gentle
All: Surprise!
Kuko worried: There would have been a cake! Beniko has hidden it from the others!
Beniko sad, blushing: So well that… I can't…
Orine gentle, other: Hush. Somewhere in this house nine candles are burning.
music   tender
pause   2
Orine joyful: Under the piano. With Nemuri.
Nemuri as The piano: Mm… I kept it warm~
noise   switch
still   nine candles
Hinori joyful: Happy birthday, <firstname>! Make a wish! But don't tell it to anybody who's fast!
You: (I look at them. I blow. I can't think of anything that isn't here.)
