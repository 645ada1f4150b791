/*
 * Checks the girl's moods by the names of the animations she plays, written as one text with
 * spaces between them. Enter has to come first in a test, since it builds the board and spawns
 * her. After that a test calls one of her event methods, changes the moves left or scripts taps,
 * and Watch runs the stage and returns the names for comparison. Blinks during play are counted by
 * the picture of her head instead.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

public sealed class GirlTests : BoardTest
{
    private GirlCharacter girl = null!;

    private void Enter(int moves) => Enter($"moves {moves}");

    private void Enter(string limit)
    {
        // The text after the line break sets the limit of the level: Enter(9) gives "moves 9".
        Build($"1 2 / 3 4\n{limit}");
        girl = Templates.Load("Interface/Girl")!.Spawn().Require<GirlCharacter>();
        Stage.Step();
    }

    /// <summary>What she plays for so many seconds, each animation once.</summary>
    private string Watch(float seconds)
    {
        List<string> seen = [];
        // The name is taken before each step, so the text begins with what plays already. A name
        // is left out only while it repeats the last one, which is why Af_D2 can stand twice in a
        // result.
        for (var end = Stage.Time + seconds; Stage.Time < end; Stage.Step())
            if (seen.Count == 0 || seen[^1] != girl.CharacterAnimation!.AnimationName)
                seen.Add(girl.CharacterAnimation!.AnimationName);
        return string.Join(' ', seen);
    }

    [Fact]
    public void She_knows_every_animation_that_she_plays()
    {
        Enter(20);
        foreach (
            var name in "Idle Idle_EB Idle_To_US Looking_FS Happy Happy_2 2_Powers Af_D1 Af_D2 Af_D2_EB Af_To_US Af_To_Hurray Idle_To_Hurray After_Hurray Af_To_Sad Sad_Loop Sad_Loop_EB Sad_To_US Sad_To_Idle".Split(
                ' '
            )
        )
            Assert.True(girl.CharacterAnimation!.Has(name), name);
    }

    [Fact]
    public void She_is_afraid_until_there_are_moves_again()
    {
        Enter(2);
        girl.StartAfraidAnimation();
        Assert.Equal("Af_D1 Af_D2 Af_D2_EB Af_To_US Af_D2", Watch(8));
        girl.StartAfraidAnimation();
        LevelScreen.Instance!.LeaveMoves(9);
        // Af_D2 comes first because she is still afraid when the watch begins. Only the start is
        // compared, as she may do more within the two seconds.
        Assert.StartsWith("Af_D2 Idle", Watch(2));
    }

    [Fact]
    public void Against_the_clock_she_has_no_moves_to_worry_about()
    {
        Enter("seconds 60");
        LevelScreen.Instance!.LeaveMoves(-1);
        girl.OnObjectiveComplete();
        // Searches the whole text. The underscore matters: "After_Hurray" does not contain "Af_".
        Assert.DoesNotContain("Af_", Watch(4));
    }

    [Fact]
    public void She_cheers_once_a_level_and_goes_on_cheering()
    {
        Enter(9);
        girl.OnLevelComplete();
        Assert.Equal("Idle_To_Hurray After_Hurray", Watch(3));
        // A cheer that began again would put Idle_To_Hurray into the next text.
        girl.OnLevelComplete();
        Assert.Equal("After_Hurray", Watch(3));
    }

    [Fact]
    public void She_cheers_on_when_somebody_taps_at_once()
    {
        Enter(9);
        girl.OnLevelComplete();
        Stage.Service<InputService>().Script = new InputScript(Stage, "tap 5,5");
        Assert.Equal("Idle_To_Hurray After_Hurray", Watch(12));
    }

    [Fact]
    public void She_turns_to_a_player_who_waits_and_back_at_a_touch()
    {
        Enter(9);
        // The group in brackets allows for one blink before she turns, in either of two ways.
        Assert.Matches("Idle (Idle_EB Idle )?(Idle_To_US|Looking_FS)", Watch(8.5f));
        Stage.Service<InputService>().Script = new InputScript(Stage, "tap 5,5");
        Stage.Run(0.1f);
        Assert.Equal("Idle", girl.CharacterAnimation!.AnimationName);
    }

    [Fact]
    public void She_blinks_while_somebody_plays()
    {
        Enter(9);
        var head = girl.Object.Find("figure/head")!.Require<ImageView>();
        Stage.Service<InputService>().Script = new InputScript(Stage, "tap 5,5; wait 3; tap 5,5; wait 3; tap 5,5");
        var blinks = 0;
        // The taps are some three seconds apart, so she is never left waiting for long within
        // these six seconds.
        for (var (end, wasShut) = (Stage.Time + 6, false); Stage.Time < end; Stage.Step())
        {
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
        Enter(0);
        girl.OnRescue();
        // The repeated call must not restart Af_To_Sad.
        girl.OnRescue();
        Assert.Equal("Af_To_Sad Sad_Loop", Watch(4));
        girl.OnRescueComplete();
        Assert.Equal("Sad_To_Idle Idle", Watch(3));
    }
}
