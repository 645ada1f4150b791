using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Objects of three cells that lie under covers, and the bears among them.</summary>
public partial class GamePlay
{
    public List<List<BlockManager>> bearBlocks = [], bearBlocksList = [];
    public int hiddenObjCounter;
    public TextView? hiddenObjTxt;
    public List<BlockManager> readyHiddenObjects = [];

    private IEnumerator<Wait> CollectHiddenObjects()
    {
        yield break;
    }

    public void HiddenObjLayerDown(HiddenObjScript hos)
    {
    }

    public void HiddenObjLayerDownBoss(HiddenObjScript hos)
    {
    }

    /// <summary>Tears a cover off a hidden object. False when there is none on the cell.</summary>
    public bool HiddenObjectCheck(BlockManager Block)
    {
        var hidden = Block._Block.Get<HiddenObjScript>();
        if (hidden == null) return false;
        hidden.layer--;
        if (GamePlayUI.instance != null && GamePlayUI.instance.isBossLevel) HiddenObjLayerDownBoss(hidden);
        else HiddenObjLayerDown(hidden);
        if (hidden.baseBlock is { } first && hidden.AllBlocks.TrueForAll(IsUncovered)) readyHiddenObjects.AddOnce(first);
        return true;
    }

    private static bool IsUncovered(BlockManager cell)
    {
        var hidden = cell._Block.Get<HiddenObjScript>();
        return hidden == null || hidden.layer < 1;
    }

    private static bool IsHiddenObject(BlockManager cell)
    {
        var hidden = cell._Block.Get<HiddenObjScript>();
        return hidden != null && hidden.layer >= 1;
    }
}
