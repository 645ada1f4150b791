using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Water drops, and the trays that take them.</summary>
public partial class GamePlay
{
    private static Thing WaterDropRow => new(Sweet | TakenByBomb | Counted)
    {
        Hit = AtOnce((board, hit) => board.ClearWaterDrop(hit)),
        Picture = (_, _) => "water-drop",
    };

    public float delayForIcecubes;
    public List<BlockManager> collectedDrops = [];
    public int waterDropSoundCounter = 1;

    /// <summary>Trays still to fill.</summary>
    public int totalFlower;

    public TextView? flowerText;

    /// <summary>Cells of the tray objective that have been counted.</summary>
    public List<BlockManager> completedFlowerBlocks = [];

    /// <summary>Trays for water drops.</summary>
    public List<SceneObject> flowerContainer = [];

    public void GenerateWaterDrop(SceneObject Candy)
    {
        SetPicture(Candy, "water-drop");
        Candy.Name = NameOfFirstColour(",waterDrop");
        Candy.SetKind(ObjectKind.WaterDrop);
        SetBadgeOutline(Candy);
        setCandyScale(Candy);
        LoadSoundPrefeb("EggTraySounds");
    }

    /// <summary>Water drops among the matched cells fly to a tray; those that find none stay.</summary>
    public IEnumerator<Wait> DropProcess()
    {
        yield break;
    }

    private void ClearWaterDrop(ObjectHit hit)
    {
        var code = hit.Cell._BlockType;
        changeCandyColor(hit.Candy, getCandyAsPerProb(), true);
        ClearCell(hit.Cell, hit.Candy);
        hit.Cell._BlockType = code;
    }

    /// <summary>The water drops of a match run together on their way to the tray.</summary>
    public IEnumerator<Wait> CollectDropsToOneBlock(List<BlockManager> MatchedBlocks, BlockManager block)
    {
        var dip = new Vector3(0, 0.2f, 0);
        foreach (var cell in MatchedBlocks)
        {
            if (!HoldsKind(cell, ObjectKind.WaterDrop)) continue;
            cell._Candy!.SetActive(false);
            var drop = ParticleSpawner.ParticlePool.Spawn("Egg",
                position: cell._Block.Position - dip - new Vector3(0, 0, 0.1f));
            if (drop == null) continue;
            drop.LocalScale = new Vector3(1.2f);
            Fly(drop, block._Block.Position - dip, 0.4f, Ease.Linear, ParticleSpawner.ParticlePool);
        }

        yield return Wait.Frame;
    }

    /// <summary>The ice cube of a full tray.</summary>
    public void collectIce(BlockManager b)
    {
        var panel = GamePlayUI.instance!.ObjectiveRoot;
        var copy = ParticleSpawner.ParticlePool.Spawn("Candy_1",
            position: new Vector3(b._Block.Position.X * aspectDiff, b._Block.Position.Y * aspectDiff, -7.5f));
        if (copy == null || panel == null) return;
        ResetCopy(copy);
        SetPicture(copy, "ice-tray");
        AddTrail(copy);
        Tween.MoveTo(copy, new TweenArgs
        {
            Path = WayTo(copy.Position, panel.Position - new Vector3(0.25f, 0, 0)),
            Speed = 10,
            Ease = Ease.OutSine,
            IgnoreTimeScale = true,
            OnComplete = nameof(destroyCollectCandy),
            OnCompleteTarget = Object,
            OnCompleteArgument = new collectCandyComplete(copy, panel, null, 0),
        });
        DataBaseManager.allowTouch = true;
    }

    /// <summary>The water of a full tray turns into ice, which is collected.</summary>
    public IEnumerator<Wait> MakeIceCubes(BlockManager block)
    {
        yield break;
    }
}
