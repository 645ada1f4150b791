/*
 * Destroys what the board's containers hold and the sticks that GamePlay lists, then frees the
 * goal rows for the next level. The containers and rows themselves stay.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Takes the board of a level down.</summary>
public partial class GameProcess
{
    public void RemoveBoardData()
    {
        foreach (var container in (SceneObject?[])[_BlockRoot, _CandyRoot, _Temp, _GarbaseRoot])
        {
            if (container == null) continue;
            foreach (var child in container.Children) Destroy(child);
        }

        if (GamePlay.instance != null)
        {
            foreach (var stick in GamePlay.instance!.groupOfStick)
                if (stick._Stick != null) Destroy(stick._Stick!);
            GamePlay.instance!.groupOfStick.Clear();
        }

        FreeRows(GamePlayUI.instance!.ObjectiveRoot);
        FreeRows(GamePlayUI.instance!.BossObjectiveContainer);
    }

    /// <summary>
    /// FreeGoalRows takes a row only if it is hidden and named "objective-1" and so on, so both are
    /// restored here, numbered from 1 in the order of the children.
    /// </summary>
    private static void FreeRows(SceneObject? panel)
    {
        if (panel == null) return;
        var number = 0;
        foreach (var row in panel.Children)
        {
            row.SetActive(false);
            row.Name = "objective-" + (++number).ToString(CultureInfo.InvariantCulture);
        }
    }
}
