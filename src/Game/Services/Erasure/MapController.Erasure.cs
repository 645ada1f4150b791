namespace Pelloria.Game;

/// <summary>
/// Reminds players on the map that their data will be erased, as long as they have not taken that wish back.
/// </summary>
public partial class MapController
{
    private static News Erasure =>
        new(IsDue: _ => ErasureRequest.IsPending, Tell: _ => RemindOfErasure()) { OnEveryMap = true };

    internal static void RemindOfErasure() => Queue(nameof(ErasureNotice), PopupPriority.RuntimeCondition);
}
