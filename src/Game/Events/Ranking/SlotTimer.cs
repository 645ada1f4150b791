using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the texts that show how much time a ranked tournament has left, or that it is over.</summary>
public abstract class SlotTimer : Component
{
    /// <summary>If none is set, the text beside this component.</summary>
    public TextView? TimerText;

    /// <summary>
    /// The clock that this text has begun to follow. By the time it is hidden another tournament may run.
    /// </summary>
    private ISlotClock? followed;

    /// <summary>The clock of the tournament; null if there is none.</summary>
    protected abstract ISlotClock? EndClock { get; }

    protected override void OnEnable()
    {
        if (TimerText == null)
            TimerText = Object.Get<TextView>();
        followed = EndClock;
        if (followed is null)
            return;
        followed.Ticked += Show;
        Show(Countdown.Format(TimeSpan.FromSeconds(followed.RemainingTime)));
    }

    protected override void OnDisable()
    {
        if (followed is not null)
            followed.Ticked -= Show;
        followed = null;
    }

    private void Show(string left)
    {
        var isOver = followed is not { RemainingTime: > 0 };
        if (TimerText != null)
            TimerText.Text = isOver ? LocaleManager.Instance.GetText("txtfinished") : left;
    }
}
