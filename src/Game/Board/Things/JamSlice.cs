using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Plates of jam slices: each colour has to hit them once.</summary>
public partial class GamePlay
{
    private static Thing JamSliceRow => new(TakenByBlasts | ClearedByTwoBombs | Stays | Shields | HitAcrossStick
        | HoldsCandyBags)
    {
        Hit = AtOnce((board, hit) => board.case59(hit.Cell, hit.Candy, false, NoColour)),
        HitBeside = AtOnce((board, hit) => board.case59(hit.Cell, hit.Candy, true, hit.MatchColour)),
        Feels = (hit, _) => hit.BySwipe,
    };

    public List<JamSliceManager> JamSliceObjList = [], affectedJSM = [], completedJamSlice = [];
    public int JamSliceCounter;
    public TextView? JamSliceTxt;

    /// <param name="colors">The jam of each slot, from the first.</param>
    /// <param name="main">The cell that carries the plate.</param>
    public void GenerateJamSlice(SceneObject Candy, int count, List<string> colors, bool main)
    {
        ShowOwnPicture(Candy, false);
        Candy.Name += ",JamSlice";
        Candy.SetKind(ObjectKind.JamSlice);
        if (!main) return;
        AddPart(Candy, "GamePlay/jamSliceObject", "jamSlice", new Vector3(0, 0, -0.01f));
        LoadSoundPrefeb("JamSliceSounds");
    }

    public void case59(BlockManager b, SceneObject _Candy, bool fromAdjecentMatch, string adjecentMatchNo) => ClearUnhandled(b);

    private IEnumerator<Wait> BreakJamSlices()
    {
        yield break;
    }
}

/// <summary>A plate of jam slices: each colour has to hit it once.</summary>
public sealed class JamSliceManager(List<BlockManager> JamSliceBlocks, List<string> colorIds)
{
    public List<BlockManager> _JamSliceBlocks = JamSliceBlocks;
    public List<string> _ColorIds = colorIds;

    /// <summary>True while the slice at the same index is still there.</summary>
    public List<bool> _ColorStatus = [.. colorIds.Select(_ => true)];
}
