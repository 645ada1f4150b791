using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>
/// Below an open window the board is dark. Where one window follows another, it must not become light in between; where
/// something flies over the board, it must.
/// </summary>
public sealed class DarknessTests : WindowPlayTest
{
    /// <summary>How much light a window's dark sheet takes away.</summary>
    private const float Shade = 0.76f;

    /// <summary>With less light than this it is dark. One window leaves 0.24.</summary>
    private const float Dark = 0.3f;

    /// <summary>Nothing is dark any more.</summary>
    private const float Bright = 0.99f;

    /// <summary>Seconds in which the darkness of a window has to be gone when something flies over the board.</summary>
    private const float LongestFading = 0.45f;

    /// <summary>The most light that <see cref="Watch"/> has seen.</summary>
    private float most;

    /// <summary>How much light reaches the board; 1 is all of it.</summary>
    private static float Light =>
        Stage
            .Current.FindAll<ImageView>()
            .Where(sheet => sheet.Sprite == "black-backlay" && sheet.IsActiveAndEnabled)
            .Aggregate(1f, (light, sheet) => light * (1 - Shade * AlphaOf(sheet)));

    /// <summary>What is above the sheet in the tree may fade, too.</summary>
    private static float AlphaOf(ImageView sheet)
    {
        var alpha = sheet.Alpha;
        for (var above = sheet.Object; above != null; above = above.Parent!)
            if (above.Get<GroupAlpha>() is { } group)
                alpha *= group.Alpha;
        return alpha;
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
        Until(() => ServiceWindow.Newest is LocalStoreWindow);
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
        Until(() => Light > Bright, LongestFading);
    }

    [Fact]
    public void What_a_clip_has_given_comes_in_the_light()
    {
        OpenMap(12, lives: 0);
        PrepareClip(isWatched: true);
        LifeWindows.Open(leadsToLevel: true);
        Stage.Run(1);
        Tap("btn-video");
        Until(() => Lives.LivesCount > 0);
        Until(() => Light > Bright, LongestFading);
    }

    [Fact]
    public void The_board_becomes_light_after_a_while_if_an_awaited_window_never_comes()
    {
        OpenMap(12);
        ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");
        Stage.Run(1);
        ScreenStack.Instance.RequestCloseTop();
        Darkness.StayFor(0.5f);
        Stage.Run(0.5f);
        Assert.InRange(Light, 0, Dark);
        Until(() => Light > Bright, 0.4f);
    }

    /// <summary>Looks at the light at the end of each frame.</summary>
    private IEnumerator<Wait> Watch()
    {
        for (; ; most = MathF.Max(most, Light))
            yield return Wait.EndOfFrame;
    }
}
