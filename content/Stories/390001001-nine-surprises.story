title   Nine Surprises
guest   Door four
guest   Door five
guest   Door seven
guest   The piano

place   backstage
music   cheeky
You: (Something is going on today. Behind each of the nine doors somebody is whispering.)
noise   running
enter   Hinori middle, running, joyful
Hinori joyful, shaking: Good morning, <firstname>! Nothing's happening! I think!
noise   running
leave   Hinori, running
noise   knock
camera  closer, left, slowly
Chiyori as Door four: One is not wrapping anything! You may go away!
Kazane as Door seven: Ninety seconds! Tape! TAPE! Not on my HAIR!
camera  wide
enter   Rui left, gentle, other
Rui gentle: Ten to one you don't suspect a thing, boss.
leave   Rui
enter   Yomogi right, worried
Yomogi worried, drop: There are three things that I may not tell you. Oh dear. Now you know how many.
leave   Yomogi
noise   thud
camera  shakes
Kuko as Door five: Who's moved the CAKE?
music   ends
pause   1

place   hall, night
pause   1
noise   switch
place   hall, at once
enter   Hinori far left, joyful
enter   Kuko near left, worried
enter   Beniko near right, worried, other
enter   Orika far right, gentle
weather confetti
music   bright
All: Surprise!
weather ends
Kuko worried: There would have been a cake! But Beniko's hidden it from the others!
Beniko sad, blushing: Hee hee… a bit too well. I can't find it either~
music   ends
Orika gentle, other: Hush, please. Somewhere in this house a cake is snoring.
pause   2
Orika joyful: In the piano, with Nemuri. A slipper is holding the lid open.
Nemuri as The piano: Mm… I kept it warm~
noise   switch
music   tender
still   nine candles
Hinori joyful: Happy birthday, <firstname>! Make a wish! Quick, the candles are shrinking!
You: (I take a deep breath. Eight candles go out. The ninth lights itself again.)
Beniko joyful: Hee hee! That means you get another wish!
