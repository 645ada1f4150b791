using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Playing on for coins. After each rescue in a level the next one costs more, up to a highest price.
/// </summary>
public sealed partial class RescueScreen
{
    private const int FirstPrice = 12,
        PriceStep = 3,
        MostPriceSteps = 6;

    /// <summary>Seconds without taps, and seconds until the coins are taken.</summary>
    private const float PayTime = 2,
        CompleteDelay = 0.5f;

    private int price = FirstPrice;

    /// <summary>On the button of the block that is shown, see <see cref="Content"/>.</summary>
    public TextView? PriceText;

    /// <summary>How a rescue is reported: with the events that may have moved the player to take it.</summary>
    private static string PlaceName =>
        TournamentManager.Instance.IsInTournament
            ? RunningEvents.AppendToRounds("rescue")
            : RunningEvents.AppendTo("rescue");

    private void ShowPrice()
    {
        if (LevelController.Instance != null)
            price = FirstPrice + PriceStep * Math.Min(LevelController.Instance.RescueCount, MostPriceSteps);
        if (PriceText != null)
            PriceText.Text = price.ToString(CultureInfo.InvariantCulture);
    }

    public void OnPlayOnButtonPress(Button button)
    {
        if (IsAnswered || !WindowTaps.TryTap(button, PayTime))
            return;
        PayWithCoins();
    }

    public void PayWithCoins()
    {
        if (Wallet.Balance < price)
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
        if (!Wallet.Spend(price))
        {
            answer = Answer.None;
            return;
        }

        ReportCoins();
        Screen.Rescue.Take(RescueWay.Coins, Object);
    }

    private void ReportCoins()
    {
        const string countKey = "RescueUsingGems";
        NewestLevelCounts.Add(LevelCounter.TotalCoinsSpend, price);
        Analytics.Instance.LogCoinsSpent(VirtualCurrency.Coin, PlaceName, price);
        Settings.CountUp(countKey);
        if (Settings.GetInt(countKey) > 2)
            Analytics.Instance.SetUserProperty(UserProperty.RescueUser, ">2");
    }
}
