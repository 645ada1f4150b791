using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Playing on for coins, at the <see cref="RescuePrice"/>.</summary>
public sealed partial class RescueScreen
{
    /// <summary>Seconds from a tap on the button until the coins are taken, and until other taps count again.</summary>
    private const float PayDelay = 0.5f,
        InputPause = 2;

    public void OnPlayOnButtonPress(Button button)
    {
        if (IsAnswered || !ButtonTaps.TryTap(button, InputPause))
            return;
        if (Wallet.Balance < RescuePrice.Now)
        {
            StepAsideForWindow();
            ShopScreen.Open(ScreenNames.RescueScreen);
            return;
        }

        answer = Answer.Decided;
        CallLater(nameof(PayWithCoins), PayDelay);
    }

    /// <summary>
    /// Takes the coins and gives the moves in the same frame, so that nobody pays without playing on.
    /// </summary>
    public void PayWithCoins()
    {
        var price = RescuePrice.Now;
        // The window may have closed since the tap. Then the level is lost, and nothing may be paid for it.
        if (Screen.Rescue.IsAnswered || !Wallet.Spend(price))
        {
            answer = Answer.None;
            return;
        }

        RescueReports.ReportCoins(price);
        Screen.Rescue.Accept(RescuePayment.Coins, window: Object);
    }
}
