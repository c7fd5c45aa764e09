guest   The presenter
pair    Hinori Orika Kazane

place   street
music   bright
noise   door opens
enter   First left
enter   Second right
The presenter: Gooood morning, harbour! It's five past six, and I was promised three early birds. I count two.
Hinori joyful, with Orika: Kazane was here at four! She's on her way home already!
Hinori worried, with Kazane: Orika is still at the bus stop. She says the birds aren't finished.
Kazane determined, with Orika: Hinori was first. At the other studio.
The presenter: So! What does an idol have for breakfast?
Hinori joyful, note: A bun! While running! The other half is somewhere on the stairs!
Orika gentle: Tea. One cup for me, and one for the quiet.
Kazane: Toast. Eleven seconds.
The presenter: And what do you hear first when you wake up?
Hinori surprised: My alarm clock! In the garden. I throw it, I think!
Orika gentle, other: The first tram, turning over in its sleep.
Kazane joyful: Nothing. I'm up before it rings. It's never won.
You: (The red lamp is still on. The presenter has put down his list of questions.)
The presenter: Twenty years of mornings, and nobody has ever asked ME. I have cornflakes. Alone.
pause   1
Hinori joyful, heart: Then we'll come again tomorrow! What's the way?
Orika gentle: Leave the microphone open. We'll have ours with you.
Kazane determined: Bowl. Spoon. You've got until the weather report!
The presenter: Harbour, here is the weather. It has just turned out nice.
