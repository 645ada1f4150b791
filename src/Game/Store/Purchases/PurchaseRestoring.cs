using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Gives players back the game without advertising if the store has a receipt for it: without a word whenever the store
/// answers, and with a message if they have asked for it in the settings.
/// </summary>
internal static class PurchaseRestoring
{
    /// <summary>Seconds after which the input opens again, even if the store has not answered.</summary>
    private const float Timeout = 30;

    internal static void Start()
    {
        CloudWait.Instance.Begin(nameof(PurchaseRestoring), Timeout);
        StoreConnection.Instance.RequestProducts(isRequestedByPlayer: true);
    }

    /// <summary>The store has answered, or has not done so in time.</summary>
    internal static void OnAnswer(StoreAnswer answer)
    {
        var hasPaid = answer.Products.Any(product => product.Id == AdRemoval.Sku && product.Receipt is not null);
        if (answer.IsRequestedByPlayer)
            EndWithMessage(hasPaid, hasStoreAnswered: answer.Products.Count > 0);
        else if (hasPaid)
            AdRemoval.Grant();
    }

    private static void EndWithMessage(bool hasPaid, bool hasStoreAnswered)
    {
        CloudWait.Instance.End(nameof(PurchaseRestoring));
        // Who has it already gets nothing back, and is told so.
        var isRestored = hasPaid && !AdRemoval.IsOwned;
        if (isRestored)
            AdRemoval.Grant();
        ShowResult(isRestored, hasStoreAnswered);
    }

    private static void ShowResult(bool isRestored, bool hasStoreAnswered)
    {
        if (isRestored)
            ScreenStack.Instance.ShowMessage("txt_congratulations", "txt_restoreSucess");
        else if (hasStoreAnswered)
            ScreenStack.Instance.ShowMessage("txt_note", "txt_noInappToRestore");
        else
            ScreenStack.Instance.ShowMessage("txt_note", "txt_restoreError");
    }
}
