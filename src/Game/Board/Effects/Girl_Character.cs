using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The character beside the board, who follows how the level goes.</summary>
public sealed partial class Girl_Character : Component
{
    public static Girl_Character? instance;

    protected override void OnCreate() => instance = this;

    public void OnPowerCombination()
    {
    }

    public void OnObjectiveComplete()
    {
    }

    public void OnlevelComplete()
    {
    }

    public void StartAfraidAnimation()
    {
    }

    public void OnRescue(bool isTaken)
    {
    }

    public void OnRescueComplete()
    {
    }
}
