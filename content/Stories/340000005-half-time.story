guest   The referee
pair    Hinori Kuko Kazane

place   sports field
music   bright
noise   crowd, goes on
enter   First left
enter   Second right
The referee: Half-time! Fifteen minutes, and no singing offside!
Hinori joyful, jumping: Which goal do we sing into?
Kuko joyful, note: Hello hello! Oranges for both teams!
Kazane determined: Fifteen? I'll do it in nine! With the encore!
The referee: Hear them shout? That's for me. They want me to buy glasses.
Hinori surprised, other: All of them? That's so kind! I think!
Kuko worried, other: Has anybody ever kept an orange for YOU?
Kazane surprised, other: But you've run further than both teams! I counted! Six miles!
Hinori joyful, with Kazane: Race you to the middle!
Kazane determined, with Hinori: The middle is THERE!
Hinori joyful, with Kuko: I fetched the oranges! I took a shortcut!
Kuko surprised, with Hinori: These are lemons! All but one!
Kazane joyful, with Kuko: Twenty-two oranges in eight seconds!
Kuko worried, with Kazane: You're supposed to HAND them round!
mood    First joyful
mood    Second joyful
act     First jumping
act     Second jumping
You: (They sing. And in the last chorus they do something that isn't in the rules.)
noise   ends
music   ends
You: (They turn their backs on thirty thousand people, and sing it to the man with the whistle.)
pause   2
noise   applause
weather confetti, behind
You: (One side of the stadium gets up. Then the other one does.)
The referee: Stop the game! I've got something in my eye. In both of them.
music   bright
Hinori surprised, usual: He's crying! Did we win?
Kuko joyful, usual, crying: Here! The last orange! It's from both teams!
Kazane joyful, usual: Seven minutes of applause! That's extra time!
The referee: Play on!
