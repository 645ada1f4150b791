using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The offer to play on also lists what the player would lose in the events that run.</summary>
public sealed partial class RescueScreen
{
    /// <summary>Holds a hidden row for each event. See <see cref="EventsAtStake"/>.</summary>
    public SceneObject? ScrollContent;

    [Names(NameOf.Sound)]
    public string PuffSound = "";

    /// <summary>The rows that are shown. They burst when the player refuses the offer.</summary>
    public IReadOnlyList<SceneObject> EventRows { get; private set; } = [];

    private bool HasEvents => EventRows.Count > 0;

    private void ShowEvents()
    {
        if (ScrollContent != null && Board.Instance != null)
            EventRows = new EventsAtStake(ScrollContent).Show(Board.Instance);
    }
}
