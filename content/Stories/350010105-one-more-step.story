title   One More Step

place   hall
music   cheeky
enter   Kuko far left, joyful
enter   Kazane left, determined, other
enter   Chiyori middle, determined
enter   Yomogi right, gentle
enter   Rui far right, gentle
Chiyori determined, other: Nine letters. One middle. Clearly, eight of you have come to the wrong address!
Yomogi determined: I have compared them. The same ink, the same words, the same full stop.
Kazane determined, jumping: The fastest gets it!
Kuko sulking: The hungriest!
Rui gentle: The highest bid.
music   tense
leave   Kuko and Rui
enter   Hinori far left, determined, other
enter   Beniko far right, joyful
Beniko joyful, laughing: Whoever finds it! I've hidden it!
Hinori determined, jumping: Whoever wants it most! That's me! I think!
camera  shakes
leave   Yomogi
enter   Orika right, sad
window  shakes
Orika determined, shaking: Enough!
music   ends
mood    Chiyori surprised
mood    Kazane surprised
mood    Beniko surprised
mood    Hinori worried
pause   1.5
Orika sad: I came so that one room would listen to me. Not to shout over eight people. Goodbye.
leave   Orika, walking
Chiyori sulking, crying: A princess knows when she is not wanted! Farewell for ever!
leave   Chiyori, walking
Kazane determined: I'll be gone in three seconds!
noise   running
leave   Kazane, running
Beniko sulking: And you'll never find ME again!
leave   Beniko, at once
music   cheeky
You: (Eight girls march off to eight different doors, with their heads held high.)
noise   knock
noise   thud
camera  shakes
You: (All the doors are locked.)
Chiyori: One was going to slam it!
Beniko: Who locks doors here? I lock doors here!
Nemuri: Door six is nice and cool…
music   ends
move    Hinori middle, slowly
pause   1.5
Hinori surprised: Oh. I'm in the middle. I wasn't even looking for it.
camera  wide
pause   1
Hinori sad, other, drooping: There's a lot of room, isn't there? For one.
You: The stage door is open, by the way. I have the key.
Hinori joyful, jumping: Close it, quick! They'd find it!
music   bright
Hinori determined, usual, jumping: Come back! We'll just do the steps, and we'll do them badly, and nobody has to be anywhere!

place   hall
enter   Kazane far left, determined, other
enter   Orika left, gentle
enter   Hinori middle, joyful
enter   Kuko right, joyful
enter   Rui far right, gentle
Kazane determined: Left foot first! Three, two, one!
noise   thud
camera  shakes
leave   Rui, running
move    Kuko far right, quickly
move    Hinori right, quickly
move    Orika middle, quickly
move    Kazane left, quickly
enter   Yomogi far left, surprised
Hinori worried, other, drop: That was the other left!
You: (She bumps into Kuko, Kuko bumps into Rui, and now everybody is one step further along.)
Yomogi surprised, surprise: Stop. Point one: that was wrong. Point two: please do it again, exactly like that!
leave   Kuko, running
move    Hinori far right
move    Orika right
move    Kazane middle
move    Yomogi left
enter   Nemuri far left, gentle
Kazane surprised, usual, idea: Now I'm in the middle! For how long?
mood    Hinori joyful
Yomogi joyful, other: For one line. Then everybody moves up one. Footnote: so each of us gets there once.
mood    Kazane joyful
Orika joyful, other, heart: Then nobody has to shout.
Nemuri gentle, sleep: And at the end it begins again~
All: One more step!
still   nine on stage
camera  closer, slowly
You: (Nine lines, nine steps. Chiyori waves as if from a balcony. Nemuri gets through the middle asleep.)
camera  wide, slowly
pause   2
still   ends
mood    Kazane joyful
mood    Yomogi joyful
mood    Nemuri joyful
mood    Orika joyful
weather confetti
Hinori joyful, laughing: We did it! Again, again!
music   ends
weather ends
noise   applause
pause   1.5
mood    Hinori surprised
mood    Kazane surprised, other
mood    Yomogi surprised
mood    Orika gentle
You: (Somebody is clapping. One pair of hands, in the last row. When I turn round, there's only a key.)
noise   running
leave   Kazane, running
show    key
act     key floating
Hinori joyful, usual, surprise: It has a number! One! That's the door I ran into!
hide    key
noise   door opens
music   night
You: (There's a coat hook behind it, a lot of dust, and a sheet of music with a single line.)
enter   Kazane middle, running, determined
Yomogi determined, question: One line. It follows that there are eight more. See also: eight keys.
Hinori determined, usual, jumping: I know a shortcut!
