using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Flowers that ripen into cookie dolls, and dolls that are collected.</summary>
public partial class GamePlay
{
    private const string DollPicture = "flower-2", DollMarker = ",spObj2";

    /// <summary>Makes dolls of a flower and, after a large match, of one of its candies.</summary>
    public void ConvertToCookieDoll(BlockManager FirstBlock, BlockManager? SecondBlock)
    {
        if (FirstBlock._Candy != null)
            ParticleSpawner.ParticlePool.Spawn("cream man blst", position: FirstBlock._Candy.Position - System.Numerics.Vector3.UnitZ);
        MakeDoll(FirstBlock);
        if (SecondBlock is not null) MakeDoll(SecondBlock);
    }

    /// <summary>The doll counts at once and leaves the board.</summary>
    public IEnumerator<Wait> collectSPObj(SceneObject g)
    {
        spObjCounter = Math.Max(spObjCounter - 1, 0);
        if (spObjCounter == 0 && IsOpen(Objective.SpecialObjects)) objectives[Objective.SpecialObjects] = false;
        if (!gameComplete) StartRoutine(collectSpecialObject(g));
        yield return StartRoutine(DestroyThisCandy(GetBlockFromCandy(g), 0, false, false));
    }

    /// <summary>The number follows when the doll has reached its row.</summary>
    private IEnumerator<Wait> collectSpecialObject(SceneObject g)
    {
        yield return Wait.Seconds(0.2f);
        RunToObjectives(g);
        StartClip(GamePlaySounds.instance.iceBagCollect);
        yield return Wait.Seconds(0.5f);
        updateSpObjTxt();
    }

    /// <summary>The cookie man runs to the objectives and jumps in.</summary>
    private void RunToObjectives(SceneObject doll)
    {
    }

    private void MakeDoll(BlockManager cell)
    {
        var candy = cell._Candy;
        if (candy == null) return;
        var colour = GameProcess.instance!.ColorComb[0];
        candy.Name = BoardObject.CandyPrefix + colour.ToString(CultureInfo.InvariantCulture) + DollMarker;
        candy.SetKind(ObjectKind.CookieDoll);
        SetPicture(candy, DollPicture);
        // A candy that flew into the flower was switched off.
        SwitchPicture(candy, true);
        affectedBlock.Add(cell);
        DowngradeBlockEnergy(cell, true, true, false, false);
    }
}
