title   Lanterns for the Last Tram
guest   The driver
guest   The hill
guest   The clerk

place   street, night
music   bright
noise   crowd, goes on
enter   Yomogi far left, joyful
enter   Hinori near left, joyful
enter   Nemuri near right, gentle
enter   Kuko far right, joyful
You: (Sunday, the last round. The queue for the tram reaches as far as the fish market.)
Kuko joyful, note: Hello hello! Soup for everybody who's waiting! Then I must be off, up the hill!
Yomogi joyful, other: I only put up one notice. With a footnote. They have READ it!
The driver: Forty-eight! There's no room for more!
Hinori joyful, jumping: It goes in a circle! It'll come by again!
noise   ends
noise   phone rings

place   tram, night
music   night
enter   Hinori left, worried, other
enter   Nemuri right, gentle
pause   1
noise   switch
camera  closer, slowly
You: (The driver turns off the light. Where the hill should be, there is nothing but black.)
pause   1.5
show    lantern middle
Kazane as The hill: First! Lit! Run, Rui!
Rui as The hill: Two to one mine goes out. …Well, I never.
Chiyori as The hill: Higher! One wishes to be seen!
hide    lantern
weather fireflies, behind
music   tender
You: (Six lights climb a hill that is on no map. Hinori, Yomogi and Nemuri hold theirs up to the windows.)
Hinori surprised, usual, crying: There's the way! Even I can see it!
pause   1
Nemuri gentle, other: He's getting up… he's putting his feather straight~
noise   phone rings
You: (One ring. The driver stops between two stops. She opens the door, stands up, and takes off her cap.)
noise   door opens
pause   2
noise   steps
pause   1.5
Nemuri gentle, crying: She's standing under the fifth lantern… she says he's late~
noise   door shuts
pause   1
move    Hinori far left
move    Nemuri far right
enter   Yomogi middle, sad, other
Yomogi sad: Forty-eight tickets, forty-eight heads. It adds up again. I had got so used to him.
The clerk: The form says: "The last tram runs empty." This one is full. Then it can't be the last one.
mood    Yomogi surprised
mood    Hinori joyful
pause   1
music   bright
noise   cheer
still   last tram
You: (At the foot of the hill the other six get in, and hang up their lanterns. It is long past midnight.)
Hinori joyful: Once more round! I want to see where it goes!
