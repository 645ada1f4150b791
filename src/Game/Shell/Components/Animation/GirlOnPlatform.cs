using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the girl on the level's screen move and speak when something happens there. The scene "Components" shows her at
/// work.
/// </summary>
public sealed class GirlOnPlatform : Component
{
    [Names(NameOf.Sound)]
    public List<string> LevelCompleteSounds = [],
        ObjectiveSounds = [],
        PraiseSounds = [],
        IdleSounds = [];

    [Names(NameOf.Sound)]
    public string PowerSound = "",
        LevelFailedSound = "",
        ClappingSound = "";

    /// <param name="occasion">One of the names below; of any other she takes no notice.</param>
    /// <param name="number">For a star: which one, from 1; 0: any.</param>
    public void React(string occasion, int number)
    {
        var (trigger, clip) = occasion switch
        {
            "IdealState" => ("hi", IdleSounds.GetRandom()),
            "Objective" => ("hi", ObjectiveSounds.GetRandom()),
            "LevelFailed" => ("sad", LevelFailedSound),
            "Star" => ("clap", number == 0 ? PraiseSounds.GetRandom() : PraiseSounds.ElementAtOrDefault(number - 1)),
            "Power" => ("clap", PowerSound),
            "LevelComplete" => ("jump", LevelCompleteSounds.ElementAtOrDefault(1)),
            "LoopAnimationJump" or "LoopAnimationClap" => (occasion, null),
            _ => ("", null),
        };
        if (trigger.Length == 0)
            return;
        TriggerAnimation(trigger);
        if (trigger == "clap")
            Object.PlaySound(ClappingSound);
        Object.PlaySound(clip);
    }

    public void TriggerAnimation(string trigger)
    {
        var animator = Object.Get<StateAnimator>();
        if (animator != null && Object.ActiveInTree)
            animator.SetTrigger(trigger);
    }

    public void StopLoop() => TriggerAnimation("stop");
}
