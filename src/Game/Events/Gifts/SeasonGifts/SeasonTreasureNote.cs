using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A note about the treasure at the end of a season. It says that the treasure is still locked if the newest level has
/// a record, which a level gets as it is unlocked. The template Samples/EventPanel has one.
/// </summary>
public sealed class SeasonTreasureNote : Component
{
    public TextView? Text;

    protected override void OnStart()
    {
        var hasRecord = LevelRecords.Find(EventLevels.LastUnlocked, UserProfile.PlayedEventName) is not null;
        if (hasRecord && Text != null)
            Text.SetTextById("txt_treasurebox_locked");
    }
}
