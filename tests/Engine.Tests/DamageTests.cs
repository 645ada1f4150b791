/*
 * Feeds content to the engine first whole and then with random damage, and checks that nothing
 * throws or takes too long. Damage makes the broken texts and Survives runs them, while each test
 * supplies the steps that write, load and use one kind of file. The last three tests instead break
 * a file in one known way and check what is kept and what the log says. Lines, filled by the base
 * class, holds the log of the test.
 */
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>Files under content may be cut off or mistyped: a line in the log, and the game goes on.</summary>
public sealed class DamageTests : ContentTest
{
    /// <summary>
    /// The clip, its event, both states and the trigger "open" are all reached by
    /// Damaged_animations, so a damaged line is used and not just read.
    /// </summary>
    private const string Animation = """
        clip Win time=1.2 loop
          . scale 0:0 0.4:1.1 0.55:1
          . sprite 0:a 0.2:b
          . at 0:0,0 0.5:3,4
          event 0.5 Cheer 7
        state Idle clip=Win
          on end -> Open
          on open -> Open
        state Open time=0.1
          on end -> Idle
        on ready -> Idle
        """;

    private const string Effect = """
        effect returns=2
        emit sprite=a,b burst=12 rate=30 lasts=1 life=0.4..0.8 speed=1..2 size=0.5 alphas="0:1 1:0" color=#ff0000,#fff gravity=0,-3
          along sprite=c rate=20 life=0.2 lasts=1
          after sprite=c burst=3
        """;

    private const string Sound = """
        level -12
        tempo 120
        chords beats=1: Am C
        instrument x
        voice sine pitch=A4 length=0.2 hold=0.1 sustain=1 release=0.01 volume=0.5
        play x step=1: 1 4
        """;

    /// <summary>
    /// Replacements that are hard on a reader: zero, negative, not finite, too large for an int,
    /// nearly zero, and none at all.
    /// </summary>
    private static readonly string[] Numbers = ["0", "-1", "1e9", "NaN", "Infinity", "99999999999", "", "0.0000001"];

    /// <summary>
    /// The seed is fixed and xunit makes a new object for each test, so a text that fails comes up
    /// again in the next run.
    /// </summary>
    private readonly Random random = new(7);

    /// <summary>Has the method that the animation calls.</summary>
    private sealed class Fan : Component
    {
        /// <summary>
        /// Called by its name in the animation text, not from code. The parameter is an object, so
        /// it is not tied to one type of argument.
        /// </summary>
        private void Cheer(object loudness) => Object.Tag = $"{loudness}";
    }

    /// <summary>Takes away or adds a character, cuts the text off, or changes a number, up to three times.</summary>
    private string Damage(string whole)
    {
        const string letters = "{}\"=+~ \n\t#/:.,|9x-";
        var text = whole;
        // The upper end is exclusive, so this gives 1 to 3.
        for (var damage = random.Next(1, 4); damage > 0; damage--)
        {
            var place = random.Next(text.Length);
            switch (random.Next(4))
            {
                case 0:
                    text = text.Remove(place, 1);
                    break;
                case 1:
                    text = text.Insert(place, letters[random.Next(letters.Length)].ToString());
                    break;
                case 2:
                    // Keeps the character at the place, so at least one is left.
                    text = text[..(place + 1)];
                    break;
                default:
                    // A number becomes another one.
                    var start = text.IndexOfAny([.. "0123456789"], place);
                    // No digit from here on: this damage is used up without a change.
                    if (start < 0)
                        break;
                    var end = start;
                    while (end < text.Length && (char.IsDigit(text[end]) || text[end] == '.'))
                        end++;
                    // With "0.4:1.1" and the place at its start, "0.4" may become "NaN", which
                    // gives "NaN:1.1". A place inside a number changes only the rest of it: "12"
                    // may become "1NaN".
                    text = text[..start] + Numbers[random.Next(Numbers.Length)] + text[end..];
                    break;
            }
        }

        return text;
    }

    /// <summary>Uses the text as it is, and then damaged in many ways: nothing may fail or take for ever.</summary>
    private void Survives(string whole, Action<string> use)
    {
        use(whole);
        // The whole text must be read without complaint. Otherwise the rounds below would only
        // damage something already broken.
        Assert.Empty(Lines);
        for (var round = 0; round < 150; round++)
        {
            var text = Damage(whole);
            // What the machine does beside it must not count.
            var start = Environment.CpuUsage.TotalTime;
            try
            {
                use(text);
            }
            catch (Exception e)
            {
                // Shows the damaged text, so that the case can be tried by itself.
                Assert.Fail($"{text}\n\n{e}");
            }

            Assert.True((Environment.CpuUsage.TotalTime - start).TotalSeconds < 3, "Takes for ever:\n" + text);
            // Damaged texts may write to the log, so its lines are dropped after each round.
            Lines.Clear();
        }
    }

    /// <summary>The game forgets all content that it has read: it does so whenever the folder is set.</summary>
    private static void ForgetContent() => ContentFolder.Root = ContentFolder.Root;

    [Fact]
    public void Damaged_animations() => Survives(Animation, text =>
        {
            Write("animations/test.txt", text);
            // Write clears the caches of templates, resources and pictures only. Without this, a
            // round could go on using the animation of the one before.
            ForgetContent();
            var thing = new SceneObject("thing");
            thing.Add<SpriteView>();
            thing.Add<Fan>();
            thing.Add<StateAnimator>().Animations = "test";
            var character = thing.Add<CharacterAnimation>();
            character.Character = "test";
            character.SetAnimation("Win", loop: true);
            thing.Require<StateAnimator>().SetTrigger("open");
            // Long enough to pass the event at 0.5 and the 0.1 seconds of the state Open.
            Stage.Run(0.7f);
            EngineObject.Destroy(thing);
            // Still within the guarded call, so a failure while the object goes away is reported
            // with its text.
            Stage.Step();
        });

    [Fact]
    public void Damaged_effects() => Survives(Effect, text =>
        {
            Write("effects/test.txt", text);
            ForgetContent();
            var thing = new SceneObject("thing");
            var view = thing.Add<ParticleView>();
            view.Effect = "test";
            // Looks at 0.2, 0.4, 0.6 and 0.8 seconds. Undamaged particles live for 0.4 to 0.8, so
            // the looks also cover the time when the first ones end and those of "after" begin.
            for (var i = 0; i < 4; i++)
            {
                Stage.Run(0.2f);
                foreach (var particle in view.GatherParticles())
                    _ = particle.Position;
            }

            EngineObject.Destroy(thing);
            Stage.Step();
        });

    [Fact]
    public void Damaged_sounds() => Survives(Sound, text =>
        {
            Write("sounds/test.txt", text);
            // Sounds have a cache of their own, which Write leaves alone.
            SoundLibrary.ClearCache();
            SoundLibrary.LengthOf("test");
            SoundLibrary.Render("test");
        });

    [Fact]
    public void Damaged_tables() =>
        Survives("""{ "c": { "1": { "mid": "#1c86f2", "n": 3 }, "2": { "mid": "#ff7a14" } } }""", text =>
        {
            // Only the palette is damaged. The name and the fill of the picture both draw on it,
            // so reading every picture uses its keys as well as its values.
            Write("art/palette.json", text);
            Write("art/sweet_{c}.svg", """<svg viewBox="0 0 10 10"><path fill="{c.mid}"/></svg>""");
            foreach (var name in PictureCatalog.Names)
                PictureCatalog.Find(name)!.ReadSvg();
        });

    [Fact]
    public void What_stands_before_a_slip_in_a_table_is_kept()
    {
        // The comma after "red" is missing. All before it stays, even the half-read entry "2",
        // while "d" behind it is lost.
        Write("art/palette.json", """{ "c": { "1": { "mid": "blue", "n": 3 }, "2": { "mid": "red" "n": 4 } }, "d": {} }""");
        var tables = ContentTables.Read(ContentFolder.At("art/palette.json"));
        Assert.Equal(["1", "2"], tables.Keys("c"));
        Assert.Equal("blue 3 red", $"{Entry("1", "mid")} {Entry("1", "n")} {Entry("2", "mid")}");
        Assert.Null(tables.Keys("d"));
        Assert.Contains("palette.json", Assert.Single(Lines));

        string? Entry(string key, string entry) => tables.Entry("c", key, entry);
    }

    [Fact]
    public void A_table_that_is_no_text_is_named_and_left_out()
    {
        // Write makes the folder and clears the caches. The bytes then go in directly, because
        // 0xfc never occurs in valid UTF-8 and could not be written as text.
        Write("art/palette.json", "");
        File.WriteAllBytes(ContentFolder.At("art/palette.json"), [.. "{ \"c\": { \""u8, 0xfc, .. "\": {} } }"u8]);
        Assert.Null(ContentTables.Read(ContentFolder.At("art/palette.json")).Entry("c", "1", "mid"));
        Assert.Contains("palette.json", Assert.Single(Lines));
    }

    [Fact]
    public void A_family_that_cannot_be_read_is_named_and_left_out()
    {
        foreach (var name in new[] { "ring", "bomb" })
        {
            Write($"templates/{name}{{n}}.tpl", "with n=1..2\nThing");
            Write($"sounds/{name}{{n}}.txt", "with n=1..2\n" + Sound);
        }

        // Held open without sharing, the files are still found in their folders but cannot be
        // opened. They are let go when the method ends, before Dispose deletes the folder.
        using var template = Hold("templates/ring{n}.tpl");
        using var sound = Hold("sounds/ring{n}.txt");
        Assert.Equal(["bomb1", "bomb2"], Templates.All);
        Assert.Equal(["bomb1", "bomb2"], SoundLibrary.All);
        // One line for the template and one for the sound. The total below rules out any other
        // complaint.
        Assert.Equal(2, Lines.Count(line => line.Contains("ring{n}")));
        Assert.Equal(2, Lines.Count);

        static FileStream Hold(string path) =>
            new(ContentFolder.At(path), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
    }
}
