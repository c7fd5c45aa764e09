title   Lanterns for the Last Tram
guest   The driver

place   street, night
music   bright
enter   Yomogi far left, joyful
enter   Hinori left, joyful
enter   Nemuri right, gentle
enter   Kuko far right, joyful
You: (Sunday, the last round. The tram has room for forty-eight. There is a queue as far as the fish market.)
Kuko joyful, note: Hello hello! Soup for everybody who waits!
Yomogi joyful, other: I have hung up one notice. With a footnote. Apparently people read footnotes!
The driver: I can't take them all!
Hinori determined, jumping: It goes in a circle! So it'll come by again!
place   seaside, night
music   night
noise   waves, goes on
enter   Hinori left, gentle, other
enter   Nemuri right, gentle
You: (We switch off the light in the carriage. Outside it is black. Then Kazane lights the first lantern. She has run ahead.)
weather fireflies
pause   1
You: (Then the second. Rui's. Then Chiyori's, a little higher. Nine lights go up a hill that isn't on the map.)
music   tender
Hinori surprised, crying: I can see the way!
pause   1.5
Nemuri gentle, other: He's getting up… He's taking off his hat.
You: (The cord is pulled. Once. The driver stops, between two stops, and opens the door. He looks straight ahead.)
noise   door opens
pause   2
noise   door shuts
Nemuri gentle, crying: She was standing under the fifth~
The driver: Forty-eight tickets, forty-eight heads. It adds up.
pause   1
enter   Yomogi middle, gentle
Yomogi gentle: The council has counted too. The tram stays.
pause   1
music   bright
still   last tram
You: (Nine lanterns hang along the roof. Nobody wants to get out. It goes in a circle.)
