using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Names of the sounds of all spiders. The screen of the levels carries the component.</summary>
public sealed class SpiderSounds : Component
{
    public static SpiderSounds? Instance { get; private set; }

    public string SpiderLeap = "onePlaceToAnother",
        SpiderDeath = "spiderDeath",
        SpiderLaugh = "spiderLaugh1",
        SpiderHit = "spiderHit",
        WebRelease = "webRelease",
        WebBreak = "webBreak",
        SpiderEntryOnThread = "spiderEntryOnWeb",
        SpiderBoardHit = "spiderBoardHit";

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }
}
