using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Times and distances of the board's movements, its sounds, and the scene objects it shows things with.</summary>
public partial class GamePlay
{
    /// <summary>Every fall and every swap takes this long.</summary>
    public float BlockMoveTime = 0.2f;

    /// <summary>A landing, and the wait before things fall.</summary>
    public float candyLandTime = 0.1f;

    /// <summary>Flight of collected objects; the cascade step lets it grow with their number.</summary>
    public float speedCount = 0.6f;

    public float movepos = 0.15f, animTime = 0.5f, scaleTime = 1;
    public float scaleTimeForOne = 2, animTimeForOne = 0.5f;
    public float delayForMixer, delayForIcecubes, delayForRinggg, HoneyCombDelay;

    /// <summary>Eases of the row and column blasts, and of candy bags on their way.</summary>
    public Ease easeString1 = Ease.InBack, easeString2 = Ease.Linear, easeType = Ease.InOutQuad;

    /// <summary>The colour of each candy, 0 to 255, to tint effects with.</summary>
    public List<int> r = [44, 255, 123, 236, 37, 255, 255],
        g = [157, 120, 51, 228, 199, 66, 62],
        b = [252, 0, 12, 0, 0, 66, 248];

    /// <summary>Cells at which it stops looking further down.</summary>
    public List<int> BlocksToCheck =
    [
        9, 10, 11, 12, 13, 14, 27, 28, 29, 30, 31, 32, CellCode.FirstWired, 40, CellCode.LastWired,
        CellCode.VacantPlain, CellCode.Tray, CellCode.DoubleWeb, CellCode.FirstCloud, 51, CellCode.LastCloud,
        CellCode.FirstThreeLayer, 54, CellCode.LastThreeLayer, CellCode.FirstVacantThreeLayer, 57,
        CellCode.LastVacantThreeLayer,
    ];

    // ---- Sounds ----

    /// <summary>The sound sets loaded for this level.</summary>
    public Dictionary<string, GameObjectSounds> ObjectSounds = [];

    /// <summary>Clips that were played already and may not be repeated until the next cascade step.</summary>
    public List<string> doneAudios = [];

    public bool ghostSoundPlayed, isCountIncreaseSoundPlayed, isCnadyLandSoundPlayed, spiderLaugh, angelMoveSoundPlayed,
        devilMoveSoundPlayed, isBossDizzySoundPlayed;

    public int ParachuteCollectSound;

    // ---- Scene ----

    public SceneObject? ObjectiveRootContainer, BossCharacterContainer;
    public SceneObject? healthBar, healthBarRed, healthBarYellow, dragonBar, BlackBgDynamic;
}

/// <summary>When and how something is set on fire.</summary>
public sealed class OnfireParams(float time, int mode)
{
    public float time = time;
    public int mode = mode;
}
