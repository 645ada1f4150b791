using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>
/// How windows behave among the others: what each says in its component (<see cref="IWindow"/>) or with a line "+
/// WindowRules ...".
/// </summary>
public sealed class WindowRuleTests : ScreenTests
{
    [Theory]
    [InlineData("BoostScreen", "GoesWithLevel")]
    [InlineData("LevelTournament_5_Boost", "GoesWithLevel")]
    [InlineData("LevelTournament_10_Boost", "GoesWithLevel")]
    [InlineData("LevelComplete", "EndsLevel")]
    [InlineData("LevelFail", "EndsLevel BannerWhenOpened=Hide")]
    [InlineData("LevelTournament_5_LevelFailed", "EndsLevel BannerWhenOpened=Hide")]
    [InlineData("LevelTournament_10_LevelFailed", "EndsLevel BannerWhenOpened=Hide")]
    [InlineData("LevelTournament_10_LevelComplete", "EndsLevel")]
    [InlineData("CommonPopup", "HoldsLevel")]
    [InlineData("QuitConfirm-Level", "HoldsLevel")]
    [InlineData("PowerPurchase", "HoldsLevel")]
    [InlineData("PowerPurchase_Gameplay", "HoldsLevel")]
    [InlineData("RescueScreen", "HoldsLevel BannerWhenOpened=Hide BannerWhenClosed=Show")]
    [InlineData("RescueScreen-Ad", "HoldsLevel BannerWhenOpened=Hide BannerWhenClosed=Show")]
    [InlineData("ShopScreen_0", "HoldsLevel BannerWhenOpened=Hide BannerWhenClosed=Show")]
    [InlineData("ShopScreen_4", "HoldsLevel BannerWhenOpened=Hide BannerWhenClosed=Show")]
    [InlineData("SuperSaleShopScreen", "HoldsLevel BannerWhenOpened=Hide BannerWhenClosed=Show")]
    [InlineData("Level-Objective", "BannerWhenClosed=Show")]
    [InlineData("SpinScreen", "BannerWhenOpened=Show BannerWhenClosed=Show")]
    [InlineData("Spin_Reward", "TakesBelow=SpinScreen BannerWhenOpened=Show BannerWhenClosed=Show")]
    [InlineData("DouobleDailyRewards", "TakesBelow=DailyRewards")]
    [InlineData("PurchaseSuccess", "Order=6")]
    [InlineData("GDPR_Personalized", "BackKey=Nothing")]
    [InlineData("ErasureNotice", "BackKey=AsksToQuit")]
    [InlineData("SettingsScreen", "BackKey=NothingInSidePanel")]
    [InlineData("MapProgress", "BackKey=NothingInSidePanel")]
    [InlineData("Facebook-Connection", "BackKey=NothingInSidePanel")]
    public void Each_window_answers_for_itself(string name, string rules)
    {
        var window = Templates.Load("UIScreeens/" + name)!.Spawn(Canvas, active: false);
        List<string> said = [];
        Add("HoldsLevel", window.Ask(one => one.HoldsLevel) ? "" : null);
        Add("EndsLevel", window.Ask(one => one.EndsLevel) ? "" : null);
        Add("GoesWithLevel", window.Ask(one => one.GoesWithLevel) ? "" : null);
        Add("TakesBelow=", window.Ask(one => one.TakesBelow));
        if (window.Ask(one => one.Order) is var order and > 0)
            said.Add($"Order={order}");
        if (window.Get<WindowRules>() is { BackKey: var key and not WindowRules.BackKeyUse.Closes })
            said.Add($"BackKey={key}");
        if (window.Ask(one => one.BannerWhenOpened) is var opened and not BannerChange.None)
            said.Add($"BannerWhenOpened={opened}");
        if (window.Ask(one => one.BannerWhenClosed) is var closed and not BannerChange.None)
            said.Add($"BannerWhenClosed={closed}");
        Assert.Equal(rules, string.Join(' ', said));

        void Add(string rule, string? value)
        {
            if (value is not null)
                said.Add(rule + value);
        }
    }
}
