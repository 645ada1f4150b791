using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the player's coins on a label.</summary>
public sealed class CoinLabel : Component
{
    public TextView? CoinsText;

    /// <summary>
    /// Coins that the player has already, but that no label counts yet, because they are about to fly there.
    /// <see cref="FlyingRewards"/> counts them down as they land. All labels follow at once.
    /// </summary>
    public static int CoinsInFlight
    {
        get;
        set
        {
            field = value;
            Wallet.ShowBalance();
        }
    }

    protected override void OnEnable()
    {
        Wallet.OnChanged += ShowBalance;
        Wallet.ShowBalance();
    }

    protected override void OnDisable() => Wallet.OnChanged -= ShowBalance;

    private void ShowBalance(int balance)
    {
        if (CoinsText != null && !HiddenRewards.AreHidden)
            CoinsText.Text = ProductTexts.FormatCount(Math.Max(balance - CoinsInFlight, 0));
    }
}
