/*
 * Tests small components one at a time, mostly on bare scene objects made for the purpose. Each
 * test sets a component up, lets Stage.Run pass some time, and looks shortly before and after the
 * moment when something is due. Where sounds matter, the output of the sound service is replaced
 * by one that only takes notes. Build is called just in the tests that set up a board first.
 */
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Small parts of templates: what goes away by itself, what is heard, what praises and counts.</summary>
public sealed class EffectPartsTests : BoardTest
{
    [Fact]
    public void An_effect_gives_itself_back_and_can_fly_again()
    {
        var home = new SceneObject("home");
        var effect = ParticleSpawner.ParticlePool.Spawn("Candy_1", home)!;
        var timer = effect.Add<DespawnAfterDelay>();
        // The effect is hidden while the delay is set, so that the time runs from the next showing
        // with the new value.
        effect.SetActive(false);
        timer.Delay = 2;
        effect.SetActive(true);

        // Half way it leaves its home, which may be gone before it is.
        Stage.Run(1.1f);
        // At 1.1 of 2 seconds the effect hangs below the root of the pool but is still shown; at
        // 2.1 it is hidden.
        Assert.Same(ParticleSpawner.ParticlePoolRoot, effect.Parent);
        Assert.True(effect.ActiveSelf);
        Stage.Run(1);
        Assert.False(effect.ActiveSelf);

        // The next one who asks gets it.
        Assert.Same(effect, ParticleSpawner.ParticlePool.Spawn("Candy_1", home));
    }

    /// <summary>After half a second.</summary>
    [Fact]
    public void Particles_hide_by_themselves_after_each_showing()
    {
        var shown = new SceneObject("shown");
        shown.SetActive(false);
        shown.Add<HideParticlesAfterDelay>();
        // The second round shows that the delay starts afresh with each showing, not just with the
        // first.
        for (var round = 0; round < 2; round++)
        {
            shown.SetActive(true);
            Stage.Run(0.4f);
            Assert.True(shown.ActiveSelf);
            Stage.Run(0.2f);
            Assert.False(shown.ActiveSelf);
        }
    }

    [Fact]
    public void A_sound_repeats_while_its_object_is_shown_and_a_fish_is_heard_every_second_time()
    {
        var heard = new List<double>();
        // Times are rounded to tenths, as a sound falls on a step of the stage and not exactly on
        // the second.
        Stage.Service<SoundService>().Output = new SoundAlarm(() => heard.Add(Math.Round(Stage.Time, 1)));
        var source = new SceneObject("source");
        source.SetActive(false);
        source.Add<SoundSource>();
        var player = source.Add<SoundOnShow>();
        player.Clip = "pop";
        player.StartDelay = 1;
        player.RepeatDelay = 2;

        // "heard" has the times. Hidden, the object is silent.
        source.SetActive(true);
        // The first sound comes after the start delay of 1 and the others 2 seconds apart: 1, 3,
        // 5. The next would be due at 7, while the object is hidden from 5.5 to 8.5.
        Stage.Run(5.5f);
        source.SetActive(false);
        Stage.Run(3);
        Assert.Equal([1, 3, 5], heard);

        // Of four jumps of a fish, two are heard.
        source.SetActive(true);
        var fish = source.Add<FishSounds>();
        fish.Clip = "pop";
        heard.Clear();
        // The four jumps take 0.4 seconds. That is less than the start delay of the SoundOnShow on
        // the same object, which therefore adds nothing to the count.
        for (var i = 0; i < 4; i++)
        {
            fish.PlayFishSound();
            Stage.Run(0.1f);
        }

        Assert.Equal(2, heard.Count);
    }

    [Fact]
    public void A_score_counts_up_to_its_value()
    {
        var text = new SceneObject("score").Add<TextView>();
        var score = text.Object.Add<ScoreCountUp>();
        score.CountUpTo(12345);

        // Half of the way is half of the score.
        Stage.Run(0.75f);
        // The separator is taken out before parsing. Half of 12,345 is about 6,170, and the range
        // leaves room for the length of a step.
        var shown = text.Text.Replace(",", "", StringComparison.Ordinal).ToIntOrDefault(0);
        Assert.InRange(shown, 5500, 6900);

        Stage.Run(1);
        Assert.Equal("12,345", text.Text);
        Assert.Equal(1f, text.Object.LocalScale.X);
    }

    [Fact]
    public void Every_fourth_word_for_ice_cream_is_the_great_one()
    {
        Build("1 2 / 3 4");
        _ = LocaleManager.Instance;
        var word = new SceneObject("word").Add<TasteWord>();

        // Three others follow each great one. They are drawn, and most of them are the lesser word.
        const int rows = 100;
        var lesser = 0;
        for (var row = 0; row < rows; row++)
        {
            Assert.True(SaysGreatOne());
            for (var other = 0; other < 3; other++)
                if (!SaysGreatOne())
                    lesser++;
        }

        // Of the 300 drawn words, 200 to 290 must be the lesser one: it has to prevail, but the
        // great one must turn up among them too.
        Assert.InRange(lesser, 2 * rows, 2.9 * rows);

        bool SaysGreatOne()
        {
            // A fresh text for each call, so that what is read was written by this call.
            word.Text = new SceneObject("text").Add<TextView>();
            word.Say();
            return word.Text.Text.StartsWith("Mouth", StringComparison.Ordinal);
        }
    }

    [Fact]
    public void Points_grow_in_the_colour_of_their_sweet_and_go_back_to_the_pool()
    {
        Build("1 2 / 3 4");
        var points = ParticleSpawner.ParticlePool.Spawn("Candy_1")!;
        var text = points.Add<TextView>();
        const int red = 6;
        points.Add<RisingPoints>().Show("60", red);
        Assert.Equal(("60", Color.Parse("#ea1f2c")), (text.Text, text.Color));
        Stage.Run(0.7f);
        // At 0.7 seconds the points have doubled in size and begun to fade but are still shown; at
        // 0.9 they are hidden.
        Assert.Equal(2, points.LocalScale.X, 0.01f);
        Assert.True(points.ActiveSelf && text.Alpha < 1);
        Stage.Run(0.2f);
        Assert.False(points.ActiveSelf);
    }

    [Fact]
    public void A_colour_rocket_flies_away_and_the_next_one_gets_a_whole_wick()
    {
        var rocket = Templates.Load("GamePlay/colorRocket")!.Spawn().Require<ColourRocket>();
        rocket.ShowCount(1);
        Assert.Equal((false, true), (IsShown("wick5"), IsShown("wick1")));

        // Keeps hold of the part that will fly. After the launch the rocket has another part of
        // the same name, so looking it up again would find the new one.
        var top = rocket.Object.Require("top");
        rocket.Launch(Vector2.UnitY, nextColour: 2);
        Stage.Run(0.5f);
        Assert.True(top.Position.Y > 2);
        Assert.NotSame(top, rocket.Object.Require("top"));
        Assert.Equal((true, false), (IsShown("wick5"), IsShown("wick1")));

        Stage.Run(1.1f);
        // The variable still holds its reference, so this relies on the engine's comparison, by
        // which a destroyed object equals null.
        Assert.True(top == null);

        bool IsShown(string part) => rocket.Object.Require(part).ActiveSelf;
    }

    [Theory]
    [InlineData(2, "crown-1")]
    [InlineData(4, "crown-2")]
    [InlineData(5, "crown")]
    public void The_crown_on_the_board_is_that_of_the_row_of_wins(int wins, string picture)
    {
        TrophyTournamentManager.Instance.Streak.NoteShown(wins);
        var crown = new SceneObject("crown");
        crown.SetActive(false);
        crown.Add<SpriteView>();
        var chooser = crown.Add<CrownOnBoard>();
        (chooser.TrophyObject, chooser.Pictures) = (crown, ["crown-1", "crown-2", "crown"]);
        // The picture is chosen at this moment, from the wins noted above and the pictures set
        // while the object was hidden.
        crown.SetActive(true);
        Assert.Equal(picture, crown.Require<SpriteView>().Sprite);
    }

    [Fact]
    public void What_flies_at_the_boss_goes_aside_but_stays_in_the_window()
    {
        Build("1 2 / 3 4");
        // Half the width of the window, which is the X of its right edge as seen from the middle.
        var edge = Stage.View.HalfHeight * Stage.View.Aspect;
        for (var flight = 0; flight < 20; flight++)
        {
            // They begin near the edge and in the middle by turns.
            var start = flight % 2 == 0 ? edge * 0.8f : 0;
            var sweet = ParticleSpawner.ParticlePool.Spawn("Candy_1")!;
            sweet.Add<UprightBossHitFlight>().StartAnimation(new Vector3(start, 0, -1), new Vector3(0, 2, -1));
            var farthest = start;
            for (var step = 0; step < 20; step++)
            {
                Stage.Run(0.04f);
                // The flight is sampled every 0.04 seconds for 0.8 seconds, and the point farthest
                // to the right is kept. It must lie beyond the start, which shows the swing, but
                // not beyond the edge.
                farthest = MathF.Max(farthest, sweet.Position.X);
            }

            Assert.InRange(farthest, start + 0.01f, edge);
            ParticleSpawner.ParticlePool.Despawn(sweet);
        }
    }

    [Theory]
    [InlineData(640, 1136)]
    [InlineData(1136, 640)]
    public void Rockets_and_trails_swing_out_but_not_out_of_the_window(int width, int height)
    {
        // The corner is worked out from the view, so the new size has to be set first.
        Stage.View.Resize(width, height);
        // From near one corner to near the two beside it.
        var corner = new Vector3(Stage.View.HalfHeight * Stage.View.Aspect, Stage.View.HalfHeight, 0);
        var start = corner * 0.8f;
        // From the upper right, one flight goes down along the right edge and the other goes left
        // along the top, so each has an edge close by to swing across.
        Vector3[] ends = [start with { Y = -start.Y }, start with { X = -start.X }];
        List<SceneObject> flying = [];
        for (var round = 0; round < 10; round++)
            foreach (var end in ends)
            {
                Fly<RocketFlight>(end);
                Fly<ColourBombTrail>(end);
            }

        var landing = Stage.Time + 1;
        while (Stage.Time < landing)
        {
            Stage.Step();
            // Checked after each step, because a flight that swings out of the window would be
            // back inside when it lands.
            Assert.All(flying, one => Assert.True(IsInWindow(one.Position), $"{one.Position}"));
        }

        bool IsInWindow(Vector3 place) => MathF.Abs(place.X) < corner.X && MathF.Abs(place.Y) < corner.Y;

        // All flights are started before the stage moves on: ten rounds with two ends and two
        // kinds make 40 in the air together.
        void Fly<T>(Vector3 end)
            where T : CurvedFlight, new()
        {
            var one = new SceneObject("flying");
            new SceneObject("img", one).Add<SpriteView>();
            one.Add<T>().StartAnimation(start, end);
            flying.Add(one);
        }
    }

    [Theory]
    [InlineData(PraisePopup.Sweet, "sweetSound")]
    [InlineData(PraisePopup.Yummy, "yummySound")]
    [InlineData(PraisePopup.Delicious, "deliciousSound")]
    public void Praise_is_heard_comes_and_goes(string kind, string sound)
    {
        var board = Build("1 2 / 3 4");
        List<string> heard = [];
        Stage.Service<SoundService>().Output = new Listener(heard);
        board.StartRoutine(board.Praise.Show(kind));
        Stage.Run(1);
        Assert.Equal([sound], heard);
        Assert.True(IsWordShown());

        // The word goes even when the board has gone before.
        EngineObject.Destroy(board);
        Stage.Run(1.6f);
        Assert.False(IsWordShown());

        static bool IsWordShown() => Stage.Current.FindFirst<PraisePopup>() != null;
    }

    /// <summary>Tells when a sound is heard, whichever it is.</summary>
    private sealed class SoundAlarm(Action heard) : ISoundOutput
    {
        /// <summary>
        /// Ignores what is played and returns null, as there is no playing sound to hand back.
        /// </summary>
        public ISoundInstance? Play(string clip, float volume, bool loop)
        {
            heard();
            return null;
        }
    }
}
