using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the player's coins on a label.</summary>
public sealed class GameCurrency : Component
{
    public TextView? txtCurrency;

    private Routine? pending;

    protected override void OnEnable()
    {
        UserProfile.OnCurrencyUpdated += ShowBalance;
        UserProfile.UpdateCurrencyBalance();
    }

    protected override void OnDisable() => UserProfile.OnCurrencyUpdated -= ShowBalance;

    protected override void OnStart() => CallLater(nameof(ShowAgain), 1);

    // The balance may have been loaded only after the label came up.
    private void ShowAgain() => UserProfile.UpdateCurrencyBalance();

    private void ShowBalance(int balance, float delay)
    {
        // The newest change wins: an older one that still waits would bring its old value back.
        StopRoutine(pending);
        if (txtCurrency == null) return;
        if (balance == 0) txtCurrency.Text = "0";
        else pending = StartRoutine(ShowLater(txtCurrency, balance, delay));
    }

    private static IEnumerator<Wait> ShowLater(TextView label, int balance, float delay)
    {
        yield return Wait.Seconds(delay);
        label.Text = balance.ToString("##,#", CultureInfo.InvariantCulture);
    }
}

/// <summary>Keeps the object with the coin display across scenes.</summary>
public sealed class GameCurrencyManager : Singleton<GameCurrencyManager>
{
    public static GameCurrencyManager instance => Instance;
}
