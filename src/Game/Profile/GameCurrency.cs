using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the player's coins on a label.</summary>
public sealed class GameCurrency : Component
{
    public TextView? txtCurrency;

    /// <summary>
    /// The player has these already, but no label counts them yet: they are about to fly there. Whoever holds coins back lets
    /// them go again.
    /// </summary>
    public static int CoinsInFlight
    {
        get;
        set
        {
            field = value;
            UserProfile.UpdateCurrencyBalance();
        }
    }

    protected override void OnEnable()
    {
        UserProfile.OnCurrencyUpdated += ShowBalance;
        UserProfile.UpdateCurrencyBalance();
    }

    protected override void OnDisable() => UserProfile.OnCurrencyUpdated -= ShowBalance;

    protected override void OnStart() => CallLater(nameof(ShowAgain), 1);

    // The balance may have been loaded only after the label came up.
    private void ShowAgain() => UserProfile.UpdateCurrencyBalance();

    private void ShowBalance(int balance)
    {
        if (txtCurrency != null && !OpeningBox.IsShut) txtCurrency.Text = Selling.Count(Math.Max(balance - CoinsInFlight, 0));
    }
}

/// <summary>Keeps the object with the coin display across scenes.</summary>
public sealed class GameCurrencyManager : Singleton<GameCurrencyManager>
{
    public static GameCurrencyManager instance => Instance;
}
