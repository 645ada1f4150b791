using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// One ice cake or big-bomb ring: its slots wait for sweets of their colours. What they need falls when a sweet leaves for
/// them, the number on them when it lands.
/// </summary>
public sealed class RingggManager
{
    /// <summary>The part of a big-bomb ring that a cake does not have.</summary>
    public const string BombMark = "bigBombIdentifier";

    public int _RingId;

    /// <summary>The cell that carries the object "ring" with the slots "bomb1", "bomb2" ...</summary>
    public BlockManager _RingBlock;

    public List<BlockManager> _RingBlocks;

    /// <summary>Of each slot: its colour, what it still needs, and what it needed at the start.</summary>
    public List<int> _ElementColorId, _ElementCount, _ElementPriority;

    public bool IsCompleted { get; private set; }

    /// <summary>Made when its object stands on the board. One that needs nothing is complete and counted at once.</summary>
    public RingggManager(int ringId, BlockManager ringBlock, List<BlockManager> ringBlocks, List<int> elementColorId,
        List<int> elementCount)
    {
        _RingId = ringId;
        _RingBlock = ringBlock;
        _RingBlocks = ringBlocks;
        _ElementColorId = elementColorId;
        _ElementCount = elementCount;
        _ElementPriority = [.. elementCount];
        isRingggCompleted();
    }

    private SceneObject? Look => _RingBlock._Block.Find(Rings.Look);

    /// <summary>Asked after every sweet, so that a ring counts once.</summary>
    public bool isRingggCompleted()
    {
        const int slotsThatShake = 3;
        var open = notCompletedBalloons();
        var look = Look;
        var isBomb = look != null && look.Find(BombMark) != null;
        IsCompleted = open == 0;
        var board = GamePlay.instance!;
        if (IsCompleted && isBomb) board.BigBombRings.CountFull();
        else if (IsCompleted) board.Rings.CountFull();
        else if (isBomb && open <= slotsThatShake)
        {
            look!.ShowPart("cake/spark", true);
            if (look!.Find("cake") is { } cake && cake.Get<StateAnimator>() is var animator && animator != null) animator.SetTrigger("startShake");
        }

        return IsCompleted;
    }

    public int notCompletedBalloons() => _ElementCount.Count(count => count > 0);

    /// <summary>Candies of a colour that it still needs.</summary>
    public int colorCountInRing(int colorId)
    {
        var sum = 0;
        for (var i = 0; i < _ElementColorId.Count; i++)
            if (_ElementColorId[i] == colorId && _ElementCount[i] > 0) sum += _ElementCount[i];
        return sum;
    }

    /// <summary>Sends a sweet to the open slot of its colour that needed the most at the start.</summary>
    /// <param name="go">The object of the board.</param>
    public void updateColorCountInRing(int colorId, int reduceCount, SceneObject candy, SceneObject go)
    {
        var slot = -1;
        for (var i = 0; i < _ElementCount.Count; i++)
            if (_ElementColorId[i] == colorId && _ElementCount[i] > 0 && (slot < 0 || _ElementPriority[i] > _ElementPriority[slot])) slot = i;
        if (slot < 0) return;
        _ElementCount[slot] = Math.Max(_ElementCount[slot] - reduceCount, 0);
        var bomb = SlotObject(slot);
        if (bomb != null) bomb.SetCount(Need, _ElementCount[slot]);
        isRingggCompleted();
        if (bomb != null) GamePlay.instance!.Rings.SendIntoSlot(candy, bomb, reduceCount);
    }

    /// <summary>A power takes one off the first open slot.</summary>
    public void updateColorCountInRing()
    {
        var slot = _ElementCount.FindIndex(count => count > 0);
        if (slot < 0) return;
        _ElementCount[slot]--;
        var bomb = SlotObject(slot);
        if (bomb != null)
        {
            bomb.SetCount(Need, _ElementCount[slot]);
            GamePlay.instance!.Rings.destroyCandiesRing(new collectCandyComplete(null, bomb.Find(ShownNumber), null, 1));
        }

        isRingggCompleted();
    }

    private SceneObject? SlotObject(int slot)
    {
        var look = Look;
        return look == null ? null : look.Find("bomb" + Digits(slot + 1));
    }
}
