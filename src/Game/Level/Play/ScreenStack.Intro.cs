using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The way from the introduction into the first level.</summary>
public partial class ScreenStack
{
    /// <summary>Shows the map for a moment, and then opens the first level. Nothing in this edition calls it.</summary>
    public IEnumerator<Wait> ShowMapThenLevel()
    {
        yield return Wait.Seconds(1);
        OpenScreen(ScreenNames.Map, requiresLoading: true, 2);
        yield return Wait.EndOfFrame;
        Introduction.BeginOnMap();
        var map = MapController.Instance;
        if (map != null)
            map.Object.Require<ReturnToMap>().Stop();
        yield return Wait.Seconds(1);
        if (map != null && map.Object.Get<GroupAlpha>() is { } group)
        {
            group.Alpha = 0;
            group.TakesTouches = false;
        }

        PopScreen();
        OpenScreen(ScreenNames.Level, requiresLoading: true, 0.7f);
        if (LevelScreen.Instance == null || LevelScreen.Instance.LevelRoot == null)
            yield break;
        var board = LevelScreen.Instance.LevelRoot!;
        board.Add<LevelController>();
        board.Add<Board>();
        board.Add<LevelReader>();
        board.Add<HintFinder>();
    }
}
