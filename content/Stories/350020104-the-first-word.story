title   The First Word
guest   The prompter
guest   The box
guest   Sayo
guest   The hat maker
guest   Eight old women

place   tram
music   cheeky
enter   Kazane far left, determined
enter   Hinori near left, joyful
enter   Orika near right, gentle
enter   Yomogi far right, worried
You: (The way home. Eighteen girls in one tram, and since this morning all of them want the window seat.)
show    letter
Yomogi worried: There is no name on it. He came down in the post van, beside his own letter, and put it under door two.
Orika surprised: Door two is Sayo's.
music   ends
Yomogi surprised, blushing: I have read somebody else's letter. ALOUD.
Kazane surprised: And we've carried it up a MOUNTAIN! Away from her! At top SPEED!
Hinori worried, question: But the door was OPEN! Why didn't he just walk in?
Orika sad, other: He heard it slam, that night. He has never dared to look at it again.
You: (So now he's standing in her kitchen. And what he wanted to say to her is in Yomogi's bag.)
Hinori determined, jumping: Faster! FASTER! I'll get out and push!

place   café
look    evening
music   cheeky
enter   Kazane far left, determined
enter   Chiyori near left, joyful
enter   Nemuri near right, gentle
enter   Kuko far right, joyful
You: (Three hundred and ninety-nine cups are back on the shelf. An old man has been drying the last one since noon.)
The prompter: Good evening. I am…
Kuko joyful: Hungry!
Chiyori joyful, other: Honoured! Naturally!
Kazane determined: Late!
Nemuri gentle, sleep: Sleepy~
You: (He shakes his head four times. He has only ever had the first words. The rest was always for somebody else.)
music   ends
Sayo: I know who he is, of course. I knew by the second cup.
You: Then why don't you say anything?
pause   1.5
music   tender
Sayo: It's his line.

place   hall, night
enter   Hinori far left, joyful
enter   Yomogi far right, gentle
You: (Eight old ladies have come to fetch their tea towels. They've been fetching them since yesterday.)
show    letter
Hinori joyful, other: Here's your letter! And there's Sayo! It's only ten steps! I think!
camera  closer, slowly
You: (He gets as far as the middle, and breathes in. I know by now how that goes on. It doesn't.)
pause   2
Hinori worried, question: He's always begun for everybody ELSE! Who whispers it to HIM?
You: (Something bumps about in the little box. The cat comes out of it, deeply hurt. There are nine girls in there now.)
The box: My turn! No, MINE!
The box: There is…
The prompter: There is one place in the middle, Sayo. It is yours.
hide    letter
pause   1.5
The prompter: I told you that. And then I told the other eight. I couldn't bear to see any of you lose.
camera  wide
music   tense
The hat maker: One was told so oneself!
camera  shakes
Eight old women: It's MINE!
Sayo: It was just like this. Nine doors slammed, and a letter fell off the roof.
The prompter: On me. I only wanted to have it…
Hinori joyful, usual: Mended!
You: (He nods. He had meant to be back by supper.)
Yomogi determined, other: Stop! Point one: he promised one place to nine people. Point two: that is only a lie if they stand still.
music   ends
Hinori joyful, jumping, idea: One more STEP!
noise   switch
place   lit stage, at once
music   bright
You: (Nine old ladies, and with every line they all move up one. The hat maker waves as if from a balcony.)
show    photograph
You: (The lighthouse keeper gets through the middle asleep. Sayo comes last. She stands exactly where the hole is.)
Yomogi joyful, crying: Nine lines, and each of them was there once. So it was TRUE. He had only left out the footnote.

place   hall
music   cheeky
enter   Rui far left, gentle
enter   Beniko near left, joyful
enter   Hinori near right, joyful
enter   Orika far right, gentle
You: (The next morning. The V stays with his nine. They're quarrelling about which letter comes second.)
You: (He takes an old camera out of his coat. There's one picture left in it. It has waited for forty years.)
show    photograph
Rui gentle: One debt's still open, sir. The middle of this picture. You took it. Pay up.
The prompter: I took the picture. I never took…
Beniko surprised, surprise: The scissors?
Sayo: It came by post like that. No name, no letter. The next day I wrote to all of you.
hide    photograph
You: (Eight old ladies look at one another. And then all of them shake their heads.)
Beniko joyful, other: Then somebody's still got the middle. Somebody who would like to be looked for!
Hinori determined, jumping: What are we waiting for?
music   tender
Orika gentle: For a picture. Stand still, Hinori. You know that it works.
You: (He hangs the camera round my neck, and puts me where he used to stand.)
The prompter: There is one place…
All: It is yours!
still   nine on stage
You: (It takes ten. And from here I can see all nine of them.)
pause   2
noise   switch
Hinori: And where do we go today?
