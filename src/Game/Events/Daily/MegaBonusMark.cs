using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The mark on the map's calendar. It is shown while a bonus or a card waits for the player.</summary>
public sealed class MegaBonusMark : Component
{
    /// <summary>Seconds between two looks.</summary>
    private const float CheckInterval = 5;

    protected override void OnEnable()
    {
        ScreenEvents.OnScreenChanged += OnScreenChanged;
        StartRoutine(Watch());
    }

    protected override void OnDisable() => ScreenEvents.OnScreenChanged -= OnScreenChanged;

    private void OnScreenChanged(bool isSpawned, string name) => Refresh();

    /// <summary>A new day may begin while the player looks at the map.</summary>
    private IEnumerator<Wait> Watch()
    {
        while (true)
        {
            Refresh();
            yield return Wait.Seconds(CheckInterval);
        }
    }

    private void Refresh()
    {
        var isCardWaiting = DailyCard.Instance.IsWaiting || DailyCard.IsNextDue;
        Object.Require<ImageView>().Enabled = isCardWaiting || MegaBonusManager.Instance.IsMegaBonusWaiting;
    }
}
