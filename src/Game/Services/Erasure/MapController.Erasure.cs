namespace Pelloria.Game;

/// <summary>The map reminds of the day on which the player's data will be erased.</summary>
public partial class MapController
{
    private static News Erasure => new(_ => ErasureRequest.IsPending, _ => RemindOfErasure()) { OnEveryMap = true };

    internal static void RemindOfErasure() => Queue(nameof(ErasureNotice), PopupPriority.RuntimeCondition);
}
