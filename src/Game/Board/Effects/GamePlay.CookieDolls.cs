using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Flowers that ripen into cookie dolls, and dolls that are collected.</summary>
public partial class GamePlay
{
    private const string Doll = "flower-2", DollMarker = ",spObj2";

    public void ConvertToCookieDoll(BlockManager FirstBlock, BlockManager? SecondBlock) =>
        StartRoutine(CookieParticleAnim(FirstBlock, SecondBlock));

    public IEnumerator<Wait> CookieParticleAnim(BlockManager? FirstBlock, BlockManager? SecondBlock)
    {
        if (BakeDoll(FirstBlock))
            ParticleSpawner.ParticlePool.Spawn("cream man blst", position: FirstBlock!._Candy!.Position - Vector3.UnitZ);
        BakeDoll(SecondBlock);
        yield return Wait.Seconds(0.2f);
    }

    private bool BakeDoll(BlockManager? cell)
    {
        if (cell is null || cell._Candy == null) return false;
        var doll = cell._Candy;
        // A candy of the match was hidden when its copy flew to the flower.
        if (doll.Get<Visual>() is { } picture) picture.Enabled = true;
        SetPicture(doll, Doll);
        doll.Name = BoardObject.CandyName(GameProcess.instance!.ColorComb[0]) + DollMarker;
        doll.SetKind(ObjectKind.CookieDoll);
        affectedBlock.Add(cell);
        DowngradeBlockEnergy(cell, true, true, false, false);
        return true;
    }

    public IEnumerator<Wait> collectSPObj(SceneObject g)
    {
        yield break;
    }
}
