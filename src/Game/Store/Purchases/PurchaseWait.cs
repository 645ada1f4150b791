namespace Pelloria.Game;

/// <summary>
/// Has the player wait for the store's answer: meanwhile the game takes no input. Also knows what the player has asked
/// for, as the store may answer later, or tell of purchases from an earlier run.
/// </summary>
internal sealed class PurchaseWait
{
    /// <summary>Seconds after which the input opens again, even if the store has not answered.</summary>
    internal const float Timeout = 30;

    /// <summary>Names the wait among others.</summary>
    private const string Name = nameof(PurchaseManager.PurchaseProduct);

    /// <summary>
    /// Products that the player has asked for since the game was started, and that the store has not answered for yet.
    /// </summary>
    private readonly List<string> awaitedProducts = [];

    internal bool IsWaitingFor(string productId) => awaitedProducts.Contains(productId);

    internal void Start(string productId)
    {
        awaitedProducts.Add(productId);
        CloudWait.Instance.Begin(Name, Timeout);
    }

    /// <summary>The store has answered for a product.</summary>
    /// <returns>
    /// False if no answer was awaited: the player has not asked for the product in this run, or has had the answer.
    /// </returns>
    internal bool TryComplete(string productId) => awaitedProducts.Remove(productId);

    /// <summary>Nothing could be ordered, so the store will never answer for it.</summary>
    internal void GiveUp(string productId) => awaitedProducts.Remove(productId);

    /// <summary>
    /// Lets the player go on, whom <see cref="Start"/> has stopped. Always called before they see what has come of the
    /// purchase, since that may shut the input for a moment itself.
    /// </summary>
    internal static void OpenInput() => CloudWait.Instance.End(Name);
}
