guest   The race marshal
pair    Kazane Yomogi Orika

place   park
weather petals, behind
music   bright
noise   crowd, goes on
enter   First left
enter   Second right
The race marshal: Once round the lake! Hand over the baton at the old willow. And mind the… You'll see.
Kazane determined: Mind the what? I don't mind anything! On your marks!
Yomogi gentle: I have read the rules. There are three. The third one is a drawing of a duck.
Orika gentle: Something is coming through the reeds. In very small steps.
noise   ends
noise   running
Kazane determined, with Yomogi: Baton! Hand! NOW!
Yomogi gentle, with Kazane: If you would just sign here.
Kazane surprised, with Orika: You're fast off the line! Did you hear the pistol?
Orika gentle, with Kazane: I heard him take a breath.
Yomogi worried, with Orika: We are last. By a quarter of an hour.
Orika joyful, with Yomogi: But listen how quiet it is back here.
You: (On the home straight twenty runners stop dead, as if somebody had pulled out the plug.)
music   ends
mood    First surprised
mood    Second surprised
pause   1
You: (A duck is crossing the track. Behind her come seven small ones. The last one has seen a daisy.)
Kazane worried, other: Left! Right! Left! …No! Take your time! I can WAIT! I can DO this!
Yomogi gentle, other: Rule three. Everybody stands still until the last one is over.
Orika gentle, other: Hush. She is counting them.
pause   2.5
noise   cheer
The race marshal: And she's over the line! The winner, for the sixth year running!
music   bright
Kazane surprised, usual: Beaten by a DUCK! What's her time? I want a rematch!
Yomogi joyful, usual: Eight winners on one step. I shall draw them a wider one.
Orika joyful, usual: She said thank you. In B flat.
The race marshal: And second place: everybody!
