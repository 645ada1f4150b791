/*
 * Leads from the map into the level screen as a timed routine, then adds the components that run
 * the board to the screen's root panel.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

public partial class StackManager
{
    /// <summary>Shows the map for a moment and goes on to the board.</summary>
    public IEnumerator<Wait> StartIntroAnim()
    {
        yield return Wait.Seconds(1);
        SpawnUIScreen(ScreenNames.EpisodeScreen, doRequireLoading: true, 2);
        yield return Wait.EndOfFrame;
        EpisodeScreenManager.IntroAnimationRunning = true;
        var map = EpisodeScreenManager.instance;
        if (map != null) map.StopRoutine("StateManager");
        yield return Wait.Seconds(1);
        if (map != null && map.Object.Get<GroupAlpha>() is { } group)
        {
            // The map turns invisible and stops taking touches before it is popped and the level
            // screen is spawned.
            group.Alpha = 0;
            group.TakesTouches = false;
        }

        PopScreeen();
        SpawnUIScreen(ScreenNames.GamePlay, doRequireLoading: true, 0.7f);
        // The root panel can be looked up only once the level screen exists; without it the
        // routine ends and adds nothing.
        if (GamePlayUI.instance == null || GamePlayUI.instance.GamePlayRootPanel == null) yield break;
        var board = GamePlayUI.instance.GamePlayRootPanel!;
        board.Add<GameProcess>();
        board.Add<GamePlay>();
        board.Add<LevelReader>();
        board.Add<MatchIndicator>();
    }
}
