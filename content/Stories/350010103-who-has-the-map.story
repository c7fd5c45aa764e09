title   Who Has the Map?
guest   The clerk

place   café
music   cheeky
enter   Yomogi far left, gentle
enter   Kuko middle, joyful
enter   Rui far right, gentle
show    map left
Yomogi: There are three things to know about this map. One: it is eighty years old.
act     map shaking
Yomogi determined, other, nodding: Two: south is at the top. Three: the theatre is somewhere under the gravy.
hide    map
Kuko worried, blushing, drop: That was me! But it was very good gravy!
Rui gentle, nodding: Five to one that whoever comes to fetch us gets lost on the way.
Kuko joyful, other: Two buns say she finds us!
noise   running
move    Kuko near right, quickly
enter   Hinori near left, running, joyful
Hinori joyful, jumping: Found you!
pause   0.8
Hinori worried, other, question: Where are we?
Rui joyful: Pay up.
Kuko sulking, usual: They're still warm.
You: (I came along. Somebody had to.) It's twenty past eleven. The theatre is ten minutes away.
Rui gentle, question: In which direction, boss?
pause   1.5

place   street
enter   Yomogi far left, determined
enter   Kuko near left, joyful
enter   Hinori near right, joyful
enter   Rui far right, gentle
Yomogi determined, other: Left at the fish market. Page one, bottom right.
Kuko joyful, note, nodding: My nose says right! There's a bakery!
Rui gentle, nodding: Heads left, tails right.
pause   1
noise   thud
Rui surprised, surprise: Edge.
show    coin
You: (The coin is standing on its edge, in the middle of the street. Even Rui takes a step back.)
move    Rui back
hide    coin
Hinori determined, other, idea: It means straight on! Through that gate!
noise   running
leave   all, running

place   park
noise   cat
enter   Hinori middle, joyful
Hinori joyful, nodding: Good morning, somebody!
noise   running
leave   Hinori, running

place   café
enter   Yomogi far left, worried
enter   Kuko near left, joyful
enter   Rui far right, gentle
enter   Hinori near right, worried
pause   1.2
Yomogi sulking: I know this gravy.
Hinori worried, other, drop: It IS a shortcut! It just goes in a circle!
Kuko joyful, heart: More buns, then!
Rui joyful, laughing: I had a bun on the circle.
music   tense
Hinori determined, usual, jumping: Then we don't walk. We run!

place   park
weather petals, behind
music   ends
enter   Yomogi far left, worried
enter   Kuko near left, worried, other
enter   Hinori near right, sad, other
enter   Rui far right, gentle
The clerk: Excuse me. Do you know your way around here?
Rui joyful, laughing: Boss. He is asking US.
The clerk: I have been looking for the Old Theatre since ten. I must hear a song there by noon.
noise   paper
The clerk: No song, no hundred days. Then I shall have to sign this, for the diggers.
Hinori surprised, jumping: But that's us! We're the song!
The clerk: Here? This is a lawn. And it is two minutes to twelve.
music   tense
mood    Hinori worried
Yomogi determined, other: Point one. The form says "a song by the troupe". Point two. It does not say where.
Yomogi joyful, usual, blushing: Point three… I have always wanted a point three that mattered.
Kuko worried: We have never sung together! We haven't even had lunch together!
Rui gentle, shaking: A thousand to one against us.
pause   1.2
move    Rui closer
Rui determined: All in.
The clerk: And what is the troupe called?
mood    Kuko surprised
mood    Hinori worried
pause   1
Hinori idea, joyful, usual, jumping: It's on the roof! I saw it from the wrong street! Ti… something… ane!
Yomogi gentle: Footnote: one letter has fallen off.
Hinori joyful, heart: Then we'll be the letter! Tivane!
mood    Kuko joyful
move    Kuko closer
move    Hinori closer
move    Yomogi closer
music   ends
You: (They're all looking at my hands.) One… two…
mood    Rui joyful
mood    Yomogi determined
All: Ready, set, go!
