using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Knows which moves the board offers, shows one to a player who waits, and calls for a shuffle when none is left.</summary>
public partial class MatchIndicator : Component
{
    public static MatchIndicator? instance;

    public bool isSoundPlayed;
    public int randomNo;

    protected override void OnCreate()
    {
        if (instance != null && instance != this)
        {
            Log.Warn("A second hint finder was added while one is alive");
            Destroy(this);
            return;
        }

        instance = this;
    }

    public void StartHIntWithDelay() => CallLater("StartHint", 0.5f);

    /// <summary>The cycle of looking for moves and showing them.</summary>
    public void StartHint()
    {
    }
}
