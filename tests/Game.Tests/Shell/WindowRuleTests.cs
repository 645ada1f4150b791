/*
 * Spawns each named window template and turns the rules it answers with into one line of text,
 * which has to equal the line in the test data. Most rules are asked through Query, which takes a
 * lambda over the window's rules; the use of the back key is read from the WindowRules component.
 * Answers of false, null, zero, None or Closes add nothing. The whole text is compared, so a rule
 * too many fails a row just as a missing one does.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>
/// How each window behaves among the others. It says so itself, in its component (<see cref="IWindow"/>) or in its
/// template, with a line "+ WindowRules ...".
/// </summary>
public sealed class WindowRuleTests : ScreenTest
{
    /// <summary>
    /// The words of the second value stand in the order in which the checks below add them, such as
    /// PausesLevel before BannerWhenOpened before BannerWhenClosed. Another order fails, even with
    /// the same rules.
    /// </summary>
    [Theory]
    [InlineData("BoostScreen", "ClosesWithLevel")]
    [InlineData("LevelTournament_5_Boost", "ClosesWithLevel")]
    [InlineData("LevelTournament_10_Boost", "ClosesWithLevel")]
    [InlineData("LevelComplete", "EndsLevel")]
    [InlineData("LevelFail", "EndsLevel BannerWhenOpened=Hide")]
    [InlineData("LevelTournament_5_LevelFailed", "EndsLevel BannerWhenOpened=Hide")]
    [InlineData("LevelTournament_10_LevelFailed", "EndsLevel BannerWhenOpened=Hide")]
    [InlineData("LevelTournament_10_LevelComplete", "EndsLevel")]
    [InlineData("CommonPopup", "PausesLevel")]
    [InlineData("QuitConfirm-Level", "PausesLevel")]
    [InlineData("PowerPurchase", "PausesLevel")]
    [InlineData("PowerPurchase_Gameplay", "PausesLevel")]
    [InlineData("RescueScreen", "PausesLevel BannerWhenOpened=Hide BannerWhenClosed=Show")]
    [InlineData("RescueScreen-Ad", "PausesLevel BannerWhenOpened=Hide BannerWhenClosed=Show")]
    [InlineData("ShopScreen_0", "PausesLevel BannerWhenOpened=Hide BannerWhenClosed=Show")]
    [InlineData("ShopScreen_4", "PausesLevel BannerWhenOpened=Hide BannerWhenClosed=Show")]
    [InlineData("SuperSaleShopScreen", "PausesLevel BannerWhenOpened=Hide BannerWhenClosed=Show")]
    [InlineData("Level-Objective", "BannerWhenClosed=Show")]
    [InlineData("SpinScreen", "BannerWhenOpened=Show BannerWhenClosed=Show")]
    [InlineData("Spin_Reward", "CompanionWindow=SpinScreen BannerWhenOpened=Show BannerWhenClosed=Show")]
    [InlineData("DouobleDailyRewards", "CompanionWindow=DailyRewards")]
    [InlineData("PurchaseSuccess", "Order=6")]
    [InlineData("GDPR_Personalized", "BackKey=Nothing")]
    [InlineData("ErasureNotice", "BackKey=AsksToQuit")]
    [InlineData("SettingsScreen", "BackKey=NothingInSidePanel")]
    [InlineData("MapProgress", "BackKey=NothingInSidePanel")]
    [InlineData("Facebook-Connection", "BackKey=NothingInSidePanel")]
    public void Each_window_answers_for_itself(string name, string rules)
    {
        // Spawned inactive and never opened through the window stack, so the answers come from the
        // template and its components alone.
        var window = Templates.Load("UIScreeens/" + name)!.Spawn(Canvas, active: false);
        List<string> found = [];
        if (window.Query(one => one.PausesLevel))
            found.Add("PausesLevel");
        if (window.Query(one => one.EndsLevel))
            found.Add("EndsLevel");
        if (window.Query(one => one.ClosesWithLevel))
            found.Add("ClosesWithLevel");
        if (window.Query(one => one.CompanionWindow) is { } below)
            found.Add($"CompanionWindow={below}");
        if (window.Query(one => one.Order) is var order and > 0)
            found.Add($"Order={order}");
        // A window without a WindowRules component lists no back key, and neither does one whose
        // key closes it.
        if (window.Get<WindowRules>() is { BackKey: var key and not WindowRules.BackKeyUse.Closes })
            found.Add($"BackKey={key}");
        if (window.Query(one => one.BannerWhenOpened) is var opened and not BannerChange.None)
            found.Add($"BannerWhenOpened={opened}");
        if (window.Query(one => one.BannerWhenClosed) is var closed and not BannerChange.None)
            found.Add($"BannerWhenClosed={closed}");
        // Spin_Reward, for example, yields three entries, joined as "CompanionWindow=SpinScreen
        // BannerWhenOpened=Show BannerWhenClosed=Show".
        Assert.Equal(rules, string.Join(' ', found));
    }
}
