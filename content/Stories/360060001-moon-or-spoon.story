title   Moon or Spoon

place   club room
music   night
enter   Nemuri middle, gentle
show    letter right
Nemuri gentle, sleep: I've written something… in the night. Can you read it~
You: (It looks as if a snail had been in a hurry.) "Carry me home, you silver…"
Nemuri gentle, other: Moon… or spoon…
You: It makes a difference.
Nemuri worried: Mm. One of them is a love song… and one is soup.
hide    letter
Nemuri joyful, idea: Let's ask the night. You must lie down for that~
place   seaside, night, through black
weather fireflies
noise   crickets, goes on
enter   Nemuri left, gentle, other
You: (So we lie on the quay and try to think what she thought.)
Nemuri gentle: I was small… I couldn't sleep. Somebody carried me up and down, up and down…
You: Who?
pause   1
Nemuri sad: I only remember the coat. It had a button. I held on to it.
pause   1.5
Nemuri surprised, usual, surprise: Button.
You: (She takes the paper, and suddenly it is as clear as print.)
Nemuri joyful, crying, note: Carry me home, you silver button… It doesn't even rhyme~
You: (She sings it all the way home. It rhymes with everything.)
