using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// The signs over everything that the player sees while the game waits for the cloud. Meanwhile the player can use
/// neither windows (<see cref="InputController"/>) nor the board (<see cref="CloudWait.AllowsTouch"/>).
/// </summary>
public sealed class WaitingSignTests : ProfileTest
{
    /// <summary>Lies over everything while the player waits.</summary>
    private const string WaitingSign = "CommonSync";

    /// <summary>Tell how far a login to the friends' network has come.</summary>
    private const string ProgressSign = "Facebook-Sync",
        SuccessSign = "Facebook-Sync-Successful",
        FailureSign = "Facebook-Sync-Unsuccessful";

    /// <summary>What the player may wait for.</summary>
    private const string Coins = "coins",
        Friends = "friends";

    [Fact]
    public void The_sign_goes_when_its_time_is_over_and_the_board_can_be_touched_a_second_later()
    {
        const float longest = 15;
        MakeSigns();
        CloudWait.Instance.Begin(Coins, longest);
        Stage.Run(10);
        Assert.True(IsShown(WaitingSign));
        Assert.False(InputController.IsInputEnabled);
        Assert.False(CloudWait.AllowsTouch);

        // Asked for again: the time counts from now.
        CloudWait.Instance.Begin(Coins, longest);
        Stage.Run(longest - 0.1f);
        Assert.True(IsShown(WaitingSign));
        Stage.Run(0.2f);
        Assert.False(IsShown(WaitingSign));
        Assert.True(InputController.IsInputEnabled);
        Assert.False(CloudWait.AllowsTouch);
        Stage.Run(1);
        Assert.True(CloudWait.AllowsTouch);
    }

    [Fact]
    public void The_board_stays_shut_if_the_next_wait_begins_within_that_second()
    {
        MakeSigns();
        CloudWait.Instance.Begin(Coins);
        CloudWait.Instance.End(Coins);
        Stage.Run(0.9f);
        // This wait has no end of its own.
        CloudWait.Instance.Begin(Coins);
        Stage.Run(20);
        Assert.False(CloudWait.AllowsTouch);
    }

    [Fact]
    public void The_sign_stays_until_nothing_is_waited_for()
    {
        MakeSigns();
        CloudWait.Instance.Begin(Coins);
        CloudWait.Instance.Begin(Friends);
        CloudWait.Instance.End(Coins);
        Assert.True(IsShown(WaitingSign));
        CloudWait.Instance.End(Friends);
        Assert.False(IsShown(WaitingSign));
        Stage.Run(1.1f);
        Assert.True(CloudWait.AllowsTouch);
    }

    [Fact]
    public void Progress_becomes_a_failure_unless_it_arrives()
    {
        MakeSigns();
        // It has 30 seconds.
        SyncSigns.Instance.ShowProgress();
        Stage.Run(29);
        Assert.True(IsShown(ProgressSign));
        Stage.Run(1.1f);
        Assert.False(IsShown(ProgressSign));
        Assert.True(IsShown(FailureSign));

        Stage.Run(2);
        SyncSigns.Instance.ShowProgress();
        SyncSigns.Instance.ShowSuccess();
        Stage.Run(1.9f);
        Assert.True(IsShown(SuccessSign));
        Stage.Run(40);
        Assert.DoesNotContain(GameUIController.Instance.UICanvas!.Children, sign => sign.ActiveSelf);
    }

    [Fact]
    public void No_sign_lies_over_the_score_of_a_level()
    {
        MakeSigns();
        SyncSigns.Instance.ShowProgress();
        ScreenStack.Instance.PushScreen(new SceneObject(ScreenNames.Level));
        SyncSigns.Instance.ShowSuccess();
        Assert.DoesNotContain(GameUIController.Instance.UICanvas!.Children, sign => sign.ActiveSelf);

        ScreenStack.Instance.PopScreen();
        SyncSigns.Instance.ShowSuccess();
        Assert.True(IsShown(SuccessSign));
    }

    private static bool IsShown(string sign) => GameUIController.Instance.UICanvas!.Find(sign)!.ActiveSelf;

    /// <summary>Makes the signs that the gateway shows over everything, all hidden.</summary>
    private void MakeSigns()
    {
        var canvas = new SceneObject("canvas");
        foreach (var name in (string[])[WaitingSign, ProgressSign, SuccessSign, FailureSign])
            new SceneObject(name, canvas).SetActive(false);
        GameUIController.Instance.UICanvas = canvas;
    }
}
