using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What other editions of the game call. This one uses none of it.</summary>
public partial class GameUIController
{
    public int GetCurrentTimeStamp() => (int)UnixTime.Now;

    /// <summary>Does what <see cref="OnPause"/> does when the player comes back.</summary>
    public void OnComingFromBackground() => OtherGames.ShowAgainAfterLongAbsence();

    /// <summary>Makes the pool for the effects of the ghosts' event, once.</summary>
    public void ActivateGhostParticleSpawner()
    {
        const string Name = "GhostParticleSpawner";
        if (Object.Parent is not { } above || above.Find(Name) != null)
            return;
        if (Templates.Load(Name) is { } template)
            template.Spawn(above).Name = Name;
    }

    public void SpawnLanguageButtonForDebugBuild() { }

    public void FadeInUIImage() { }

    public void FadeOutUIImage() { }

    public void SetNotification() { }
}
