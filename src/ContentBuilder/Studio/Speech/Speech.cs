/*
 * Turns a line of text into a voice and mouth movements that follow one timetable. The constructor
 * splits the text into phrases at punctuation marks, and AddPhrase gives their syllables a start,
 * a length and a force, and adds points to the melody. For the sound, Perform converts this
 * timetable to an Utterance, Shape fills in its pitch and loudness, and VocalTract generates the
 * samples. MoveLips reads the same syllables, so the mouth keeps time with the voice.
 */
using Tivane.Studio.Signals;
using Tivane.Studio.Voices;

namespace Tivane.Studio.Speech;

/// <summary>Generates the voice for a spoken line. It calculates the time of each syllable and the melody of the sentence.</summary>
public sealed class Speech
{
    /// <summary>In LUFS.</summary>
    private const double Loudness = -16;

    /// <summary>Seconds before the first syllable. <see cref="After"/> is the time after the last one.</summary>
    private const double Before = 0.06;
    private const double After = 0.25;

    /// <summary>
    /// Start is the moment at which the vowel begins. The consonants sound before it, during the
    /// end of the previous syllable or the pause.
    /// </summary>
    private readonly record struct Spoken(Syllable Syllable, string Text, double Start, double Length, double Force, bool LastOfPhrase)
    {
        public double End => Start + Length;
    }

    private readonly Speaker speaker;
    private readonly List<Spoken> syllables = [];
    /// <summary>
    /// A phrase of n syllables adds n + 2 points in order of time: one at its beginning, one in
    /// each syllable and one at its end.
    /// </summary>
    private readonly List<(double Time, double Pitch)> melody = [];
    private double time = Before;

    private Speech(SpokenLine line)
    {
        speaker = line.Speaker;
        var phrase = new List<string>();
        foreach (var word in line.Text.Split(' '))
        {
            // A mark that stands alone, as in "la la ♪", leaves an empty word here. AddPhrase
            // skips that word, but the mark still ends the phrase.
            phrase.Add(word.Trim('.', ',', '!', '?', '…', '~', '♪', '"', '-'));
            if (word[^1] is '.' or ',' or '!' or '?' or '…' or '~' or '♪') AddPhrase(phrase, word[^1]);
        }
        // Words after the last mark are spoken as a plain sentence. If none are left, this adds
        // neither syllables nor a pause.
        AddPhrase(phrase, '.');
    }

    public static (Wave Wave, LipSync LipSync) Say(SpokenLine line)
    {
        var speech = new Speech(line);
        var voice = VocalTract.Speak(speech.Perform(), line.Speaker.Throat, line.Speaker.Idol);
        var wave = new Wave(voice.Length);
        voice.CopyTo(wave.Left, 0);
        Filter.HighPass(130).Apply(wave.Left);
        Filter.Bell(3000, 3, 0.8).Apply(wave.Left);
        wave.Left.CopyTo(wave.Right, 0);
        // Loudness is measured after the filters, because they change it. The limiter has to
        // follow the gain, which can raise the peaks.
        wave.Scale(Decibels.ToGain(Loudness - Listening.Loudness.Of(wave)));
        new Mixing.Limiter(-2).Apply(wave);
        return (wave.Soften(0.005, 0.05), speech.MoveLips());
    }

    /// <summary>Returns only the mouth movements for a line, without generating the voice, which takes far longer.</summary>
    public static LipSync MoveLips(SpokenLine line) => new Speech(line).MoveLips();

    private void AddPhrase(List<string> words, char mark)
    {
        var parts = Language.Say(words.Where(word => word != ""));
        words.Clear();
        var lively = mark is '!' or '♪' ? 1.3 : mark == '…' ? 0.7 : 1;
        var last = mark switch { '?' => 5, '!' => 2 + speaker.Ending, ',' => 1.5, '♪' => 3, '~' => speaker.Ending + 2, _ => speaker.Ending };
        for (var i = 0; i < parts.Count; i++)
        {
            // The pitch falls during a sentence, but is higher on the first syllable of each word.
            var way = parts.Count == 1 ? 0.5 : (double)i / (parts.Count - 1);
            var isLast = i == parts.Count - 1;
            var accent = parts[i].BeginsWord ? speaker.Lilt * (i % 3 == 0 ? 1 : 0.6) : -speaker.Lilt * 0.4;
            // With the default voice and a full stop, the first syllable gets 62 + 2.5 + 2 = 66.5.
            // A last syllable inside a word gets 62 - 2.5 - 0.8 = 58.7, and the voice then falls
            // to 55.7.
            var pitch = speaker.Pitch + lively * (speaker.Range * (0.5 - way) + accent) + (mark == '!' ? 1.5 : 0);
            var length =
                (parts[i].BeginsWord ? 1.12 : 0.9) / speaker.Speed / (mark == '…' ? 0.8 : 1) * (isLast ? speaker.Drawl * (mark is '~' or '…' ? 1.3 : 1) : 1);
            var force = (mark == '!' ? 0.95 : 0.8) * (parts[i].BeginsWord ? 1 : 0.85) * (mark == '…' ? 1 - 0.4 * way : 1);
            syllables.Add(new(Syllable.Parse(parts[i].Syllable), parts[i].Syllable, time, length, force, isLast));
            if (i == 0) melody.Add((time, pitch - 1));
            melody.Add((time + length * 0.35, pitch));
            time += length;
            // At the end of a phrase, the voice rises (in a question, for example) or falls.
            if (isLast) melody.Add((time, pitch + last));
        }
        if (parts.Count > 0) time += mark is ',' ? 0.16 : mark == '…' ? 0.4 : 0.28;
    }

    private Utterance Perform()
    {
        var utterance = new Utterance(syllables[^1].Start + syllables[^1].Length + After);
        var earliest = 0.0;
        foreach (var spoken in syllables)
        {
            utterance.Say(spoken.Syllable, spoken.Start, spoken.Start + spoken.Length, earliest);
            // The next consonants may take up the last 55% of this syllable. If it lasts 0.138
            // seconds, that is 0.076, so an "sh" of 0.08 is shortened slightly.
            earliest = spoken.Start + spoken.Length * 0.45;
            if (spoken.LastOfPhrase) utterance.FallSilent(spoken.End);
        }
        Shape(utterance);
        return utterance;
    }

    private void Shape(Utterance utterance)
    {
        double pitch = melody[0].Pitch, force = 0;
        int syllable = 0, point = 0;
        for (var i = 0; i < utterance.Pitch.Length; i++)
        {
            var now = (double)i / Utterance.StepsPerSecond;
            while (syllable + 1 < syllables.Count && syllables[syllable + 1].Start <= now) syllable++;
            while (point + 2 < melody.Count && melody[point + 1].Time <= now) point++;
            var (from, to) = (melody[point], melody[point + 1]);
            // Clamping holds the first pitch before the first syllable, and the last one after the
            // melody ends.
            var way = Math.Clamp((now - from.Time) / (to.Time - from.Time), 0, 1);
            pitch += (from.Pitch + (to.Pitch - from.Pitch) * way - pitch) * 0.04;

            // The last syllable of a phrase fades out. If it ended suddenly, it would seem to end with a consonant.
            var fading = syllables[syllable].LastOfPhrase ? Math.Clamp((syllables[syllable].End - now) / 0.12, 0.1, 1) : 1;
            // Moving only 3% of the way in each millisecond avoids jumps between syllables, and
            // lets the voice swell from silence at the start.
            force += (syllables[syllable].Force * fading - force) * 0.03;
            utterance.Pitch[i] = (float)pitch;
            utterance.Loudness[i] = (float)force;
        }
    }

    private LipSync MoveLips()
    {
        var timeline = new List<LipSync.TimeKeyPair>();
        foreach (var spoken in syllables)
        {
            // The lips close for the consonant, before the vowel. In a first syllable "bra", the
            // consonants take 0.062 seconds but only 0.06 are available, so the time is limited to
            // 0.
            if (spoken.Text[0] is 'm' or 'b' or 'p') timeline.Add(new((float)Math.Max(0, spoken.Start - spoken.Syllable.Lead), LipSync.Closed));
            timeline.Add(new((float)spoken.Start, LipSync.Mouth(spoken.Syllable.VowelName, spoken.Force)));
            if (spoken.LastOfPhrase) timeline.Add(new((float)spoken.End, LipSync.Closed));
        }
        return new(timeline);
    }
}
