using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>
/// How much of the light reaches the board below the windows: 1 is all of it, 0.24 what one window leaves.
/// </summary>
public sealed class DarknessTests : WindowPlayTest
{
    private const float Dark = 0.3f;

    private float most;

    private static float Light
    {
        get
        {
            var light = 1f;
            foreach (var sheet in Stage.Current.FindAll<ImageView>())
            {
                if (sheet.Sprite != "black-backlay" || !sheet.IsActiveAndEnabled)
                    continue;
                var alpha = sheet.Alpha;
                for (var above = sheet.Object; above != null; above = above.Parent!)
                    if (above.Get<GroupAlpha>() is { } group)
                        alpha *= group.Alpha;
                light *= 1 - 0.76f * alpha;
            }

            return light;
        }
    }

    [Fact]
    public void From_the_loss_of_a_level_to_its_last_window_it_stays_dark()
    {
        OpenMap(12, coins: 3);
        StartLevel();
        StarterPackController.Instance.Withdraw();
        Play.Outcome.Lose();
        Until(() => Light < Dark);
        ScreenStack.Instance.StartRoutine(Watch());
        Until(() => Top == ScreenNames.RescueScreen);
        foreach (
            var (button, window, closes) in new[]
            {
                ("btn-spin", "SpinScreen", "btn-close"),
                ("btn-playon", ScreenNames.ShopScreen, "btn-close"),
            }
        )
        {
            Stage.Run(1);
            Tap(button);
            Until(() => Top == window);
            Stage.Run(1);
            Tap(closes);
            Until(() => Top == ScreenNames.RescueScreen, 5);
        }

        Stage.Run(1);
        Tap("btn-close");
        Until(() => Top == ScreenNames.LevelFail, 5);
        Stage.Run(1);
        Assert.InRange(most, 0.01f, Dark);
    }

    [Theory]
    [InlineData("btn-pay", ScreenNames.PurchaseSuccess)]
    [InlineData("btn-close", ScreenNames.CommonPopup)]
    public void From_an_offer_to_the_answer_of_the_store_it_stays_dark(string button, string answer)
    {
        OpenMap(12);
        ScreenStack.Instance.OpenScreen("RemoveAdsInfoPopup");
        Stage.Run(1);
        ScreenStack.Instance.StartRoutine(Watch());
        Tap("btn-buy");
        Until(() => ServiceWindow.Newest is TillWindow);
        Stage.Run(1);
        new SimplePlayer(Stage, Stage.Random).Tap(ServiceWindow.Newest!.Object.Require($"Window/{button}").Position);
        Until(() => Top == answer, 5);
        Stage.Run(0.5f);
        Assert.InRange(most, 0.01f, Dark);
    }

    [Fact]
    public void What_the_wheel_has_given_flies_in_the_light()
    {
        OpenMap(12);
        StartLevel();
        Lose();
        Tap("btn-spin");
        Until(() => Top == "SpinScreen" && Window.Require("btn-FreeStop/Green-Stop").ActiveInTree);
        Tap("btn-stop");
        Until(() => Top == "Spin_Reward");
        Stage.Run(1);
        Tap("btn-playon");
        Until(() => Top == ScreenNames.Level);
        Until(() => Light > 0.99f, 0.45f);
    }

    [Fact]
    public void What_a_clip_has_given_comes_in_the_light()
    {
        OpenMap(12, lives: 0);
        PrepareClip(isWatched: true);
        MapScreen.Instance!.OpenLifeScreen(true);
        Stage.Run(1);
        Tap("btn-video");
        Until(() => Lives.LivesCount > 0);
        Until(() => Light > 0.99f, 0.45f);
    }

    [Fact]
    public void An_awaited_window_that_never_comes_costs_its_pause_and_no_more()
    {
        OpenMap(12);
        ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", true);
        Stage.Run(1);
        ScreenStack.Instance.GoBack();
        Darkness.StayFor(0.5f);
        Stage.Run(0.5f);
        Assert.InRange(Light, 0, Dark);
        Until(() => Light > 0.99f, 0.4f);
    }

    private IEnumerator<Wait> Watch()
    {
        for (; ; most = MathF.Max(most, Light))
            yield return Wait.EndOfFrame;
    }
}
