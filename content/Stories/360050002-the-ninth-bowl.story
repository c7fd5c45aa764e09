title   The Ninth Bowl
guest   The door

place   café
music   cheeky
enter   Kuko far left, joyful
enter   Rui far right, gentle
You: (Six o'clock. Kuko fills her own bowl last, as always, from the bottom of the pot. At least she sits down to it now.)
Rui gentle: Not tonight. Nine soups, nine cooks. Ten to one you can't tell whose is whose.
Kuko joyful, note: Hello hello! I know you all by your crumbs! And if I lose?
Rui gentle, nodding: Then you're served first. From now on.
Kuko surprised, shaking: FIRST? Give me that spoon!
pause   1
Kuko joyful: Raw carrots! All of them in a hurry! Kazane!
Kazane as The door: They're FAST carrots!
move    Kuko left
Kuko joyful, laughing: Every noodle's the same length! Yomogi! And this one was going to be a cake! Hinori!
Kuko gentle, other: Shh. This one has a skin on it, right up to its chin. Sleep well, Nemuri!
Kuko joyful, question: And who puts a cherry on soup?
Chiyori as The door: One has no idea! But she must be magnificent!
move    Kuko middle
Kuko joyful, usual: Beniko's has gone! Orika's is whispering! And this one's out of a tin!
Rui sulking, blushing: It was a good year.
Kuko joyful: Eight of you, so the ninth is yours! I can count!
mood    Rui gentle
You: (She beams at me. I have only washed the spoons.)
music   ends
pause   1.5
Kuko surprised, question: No. That isn't you. That's somebody who can cook.
You: (Behind the door it has gone very quiet.)
Kuko worried, other: There's something in it for every single one of us. And she hasn't eaten yet! You can taste that!
Kuko determined, usual, jumping: Well, she can't stay out there! She's going to sit down with us! I'll fetch her a chair!
noise   running
move    Kuko far left, quickly
show    chair middle, behind
ZoomImage chair, 145, 145
MoveImage chair, 0, -30
act     chair popping up
pause   1
Rui gentle: The house wins. That's out of your own pot. The first ladle, for once.
mood    Kuko surprised
pause   2
music   tender
You: (She looks at the soup. She looks at the chair. It takes her a while to get there.)
move    Kuko middle, slowly
pause   1.6
MoveCharacter Kuko, 0, -60, 900, easeInOutQuad
ZoomImage chair, 185, 185, 900, easeInOutQuad
MoveImage chair, 0, -165, 900, easeInOutQuad
pause   1.5
Kuko joyful, crying: …Hello hello.
