using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The canvas of the screens and what all of them share.</summary>
public partial class GameUIController : Singleton<GameUIController>
{
    public static GameUIController instance => Instance;

    /// <summary>Screens made from templates are put below it.</summary>
    public SceneObject? UICanvas;

    public SceneObject? particleSpawnerObject;
    public bool isSidePanelOpen;

    public void ActivateParticleSpawner()
    {
        if (particleSpawnerObject != null) particleSpawnerObject.SetActive(true);
    }

    public void DisableBGSoundForUI(float delay)
    {
    }
}
