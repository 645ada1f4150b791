using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Playing on for coins, for an ever higher <see cref="RescuePrice"/>.</summary>
public sealed partial class RescueScreen
{
    /// <summary>Seconds without taps, and seconds until the coins are taken.</summary>
    private const float PayTime = 2,
        CompleteDelay = 0.5f;

    /// <summary>On the button of the block that is shown.</summary>
    public TextView? PriceText { get; private set; }

    /// <summary>How a rescue is reported: with the events that may have moved the player to take it.</summary>
    private static string PlaceName =>
        TournamentManager.Instance.IsInTournament
            ? RunningEvents.AppendToRounds("rescue")
            : RunningEvents.AppendTo("rescue");

    public void OnPlayOnButtonPress(Button button)
    {
        if (IsAnswered || !WindowTaps.TryTap(button, PayTime))
            return;
        PayWithCoins();
    }

    public void PayWithCoins()
    {
        if (Wallet.Balance < RescuePrice.Now)
        {
            MakeRoom();
            ShopScreen.Open(ScreenNames.RescueScreen);
            return;
        }

        answer = Answer.Given;
        CallLater(nameof(CompleteRescue), CompleteDelay);
    }

    /// <summary>
    /// Takes the coins and gives the moves in the same frame, so that neither is saved without the other.
    /// </summary>
    public void CompleteRescue()
    {
        var price = RescuePrice.Now;
        if (!Wallet.Spend(price))
        {
            answer = Answer.None;
            return;
        }

        ReportCoins(price);
        Screen.Rescue.Take(RescueWay.Coins, Object);
    }

    private static void ReportCoins(int price)
    {
        const string countKey = "RescueUsingGems";
        NewestLevelCounts.Add(LevelCounter.TotalCoinsSpend, price);
        Analytics.Instance.LogCoinsSpent(VirtualCurrency.Coin, PlaceName, price);
        Settings.CountUp(countKey);
        if (Settings.GetInt(countKey) > 2)
            Analytics.Instance.SetUserProperty(UserProperty.RescueUser, ">2");
    }
}
