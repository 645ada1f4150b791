/*
 * Puts the girl into situations of a level and checks which animations follow. A test first calls
 * Enter, which builds a small board with a limit of moves or seconds and spawns her, then tells
 * her of an event or scripts a touch. Watch steps the stage and lists what she plays in order, so
 * it lets time pass as well: a second Watch goes on where the first one stopped.
 */
using Pelloria.Engine;
using Xunit;
using static Pelloria.Game.GirlAnimations;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// The girl on the level's screen shares what the player goes through: fear, sadness, joy and boredom.
/// </summary>
public sealed class GirlTests : BoardTest
{
    /// <summary>
    /// xUnit creates a new instance for each test, so this is null until the test calls Enter.
    /// </summary>
    private GirlCharacter girl = null!;

    private void Enter(int moves) => Enter($"moves {moves}");

    private void Enter(string limit)
    {
        // The limit becomes the line under the two rows, such as "moves 9" or "seconds 60".
        Build($"1 2 / 3 4\n{limit}");
        girl = Templates.Load("Interface/Girl")!.Spawn().Require<GirlCharacter>();
        Stage.Step();
    }

    /// <summary>A touch of the screen beside the board.</summary>
    private const string Touch = "tap 5,5";

    private void Script(string touches) => Stage.Service<InputService>().Script = new InputScript(Stage, touches);

    /// <summary>The animations that she plays in so many seconds. Repetitions of one count once.</summary>
    private List<string> Watch(float seconds)
    {
        List<string> seen = [];
        for (var end = Stage.Time + seconds; Stage.Time < end; Stage.Step())
        {
            // Read before the step, so what plays at the moment of the call heads the list. Only
            // neighbours are compared: an animation that returns after another one is listed
            // again.
            var playing = girl.CharacterAnimation!.AnimationName;
            if (seen.Count == 0 || seen[^1] != playing)
                seen.Add(playing);
        }

        return seen;
    }

    [Fact]
    public void She_knows_every_animation_that_she_plays()
    {
        string[] names =
        [
            Breathe,
            BlinkAtRest,
            LookAtPlayer,
            LookAround,
            Happy,
            OtherHappy,
            HighJump,
            CheerFromRest,
            CheerFromFear,
            CheerOn,
            GetAfraid,
            Tremble,
            BlinkInFear,
            LookAtPlayerInFear,
            BecomeSad,
            Sad,
            BlinkInSadness,
            LookAtPlayerInSadness,
            BecomeGladAgain,
        ];
        Enter(moves: 20);
        Assert.All(names, name => Assert.True(girl.CharacterAnimation!.Has(name), name));
    }

    [Fact]
    public void She_is_afraid_until_there_are_moves_again()
    {
        Enter(moves: 2);
        girl.OnMovesLow();
        Assert.Equal([GetAfraid, Tremble, BlinkInFear, LookAtPlayerInFear, Tremble], Watch(8));

        // With nine moves there is nothing to fear.
        girl.OnMovesLow();
        LevelScreen.Instance!.Moves.SetLeft(9);
        // She trembles already, so the second warning must not start GetAfraid anew. Take(2)
        // leaves open what she does once she is calm.
        Assert.Equal([Tremble, Breathe], Watch(2).Take(2));
    }

    [Fact]
    public void Against_the_clock_she_has_no_moves_to_worry_about()
    {
        Enter("seconds 60");
        // Less than any low number of moves, yet under a limit of seconds it must not frighten
        // her.
        LevelScreen.Instance!.Moves.SetLeft(-1);
        girl.OnObjectiveComplete();
        Assert.DoesNotContain(Watch(4), name => name.StartsWith("Af_", StringComparison.Ordinal));
    }

    [Fact]
    public void She_cheers_once_a_level_and_goes_on_cheering()
    {
        Enter(moves: 9);
        girl.OnLevelComplete();
        Assert.Equal([CheerFromRest, CheerOn], Watch(3));
        girl.OnLevelComplete();
        Assert.Equal([CheerOn], Watch(3));
    }

    [Fact]
    public void She_cheers_on_when_somebody_taps_at_once()
    {
        Enter(moves: 9);
        girl.OnLevelComplete();
        // She neither stops at the touch, nor turns to the player some seconds after it, as she would during play.
        Script(Touch);
        Assert.Equal([CheerFromRest, CheerOn], Watch(12));
    }

    [Fact]
    public void She_turns_to_a_player_who_waits_and_back_at_a_touch()
    {
        Enter(moves: 9);
        // She may blink before she turns.
        var played = string.Join(' ', Watch(8.5f));
        // The names are joined by spaces to suit one pattern. It has no end anchor, so more may
        // follow her turn.
        Assert.Matches($"{Breathe} ({BlinkAtRest} {Breathe} )?({LookAtPlayer}|{LookAround})", played);

        Script(Touch);
        Stage.Run(0.1f);
        Assert.Equal(Breathe, girl.CharacterAnimation!.AnimationName);
    }

    [Fact]
    public void She_blinks_while_somebody_plays()
    {
        Enter(moves: 9);
        var head = girl.Object.Find("figure/head")!.Require<ImageView>();
        Script($"{Touch}; wait 3; {Touch}; wait 3; {Touch}");
        var blinks = 0;
        var wasShut = false;
        for (var end = Stage.Time + 6; Stage.Time < end; Stage.Step())
        {
            // Only the change from open to shut counts, however many frames the eyes stay shut:
            // open, shut, shut, open, shut makes two.
            var isShut = head.Sprite == "girl-part-head-shut";
            if (isShut && !wasShut)
                blinks++;
            wasShut = isShut;
        }

        Assert.Equal(2, blinks);
    }

    [Fact]
    public void She_is_sad_until_the_rescue()
    {
        Enter(moves: 0);
        // Told twice, she plays it once.
        girl.OnLevelLost();
        girl.OnLevelLost();
        Assert.Equal([BecomeSad, Sad], Watch(4));
        girl.OnLevelResumed();
        // Sad is not in the list, so the call itself must start BecomeGladAgain, before the next
        // frame.
        Assert.Equal([BecomeGladAgain, Breathe], Watch(3));
    }
}
