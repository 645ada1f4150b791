/*
 * Sets up locker cakes as pieces and routes the hits on them. GenerateLockerObject dresses a piece
 * and gives it its kind; the two rows hold the traits and hit handlers. Both handlers end in
 * ClearUnhandled, which gets only the cell. DestroyAndCollectAnim ends a collected cake on the
 * spot, without a flight.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Locker cakes are opened by one hit and collected by the next.</summary>
public partial class GamePlay
{
    private static Thing LockerCakeRow => new(TakenByBlasts | ClearedByTwoBombs | Stays | Heavy | HoldsIceBags
        | HitOnItsCell | HitAcrossStick | HitUnderCovers | HoldsCandyBags)
    {
        Hit = AtOnce((board, hit) => board.case53(hit.Cell, hit.Candy, false)),
        HitBeside = AtOnce((board, hit) => board.case53(hit.Cell, hit.Candy, true)),
    };

    /// <summary>
    /// One handler takes the hits here, so case54, unlike case53, isn't told whether a match beside
    /// it was the cause.
    /// </summary>
    private static Thing OpenedLockerCakeRow => new(Swapped | MatchedAfterSwap | PlainForBlasts | TakenByBlasts
        | ClearedByTwoBombs | HitOnItsCell | HitAcrossStick | HitUnderCovers)
    {
        HitAnywhere = AtOnce((board, hit) => board.case54(hit.Cell, hit.Candy)),
    };

    public int LockerCakeCounter;
    public TextView? LockerCakeTxt;

    public void GenerateLockerObject(SceneObject Candy)
    {
        Dress(Candy, "GamePlay/LockerCake", "Locker_Cake", Vector3.Zero);
        // Appended, not replaced: a second call on the same piece would add the suffix again.
        Candy.Name += ",Locker";
        Candy.SetKind(ObjectKind.LockerCake);
    }

    public void case53(BlockManager b, SceneObject _Candy, bool fromAdjecentMatch) => ClearUnhandled(b);

    public void case54(BlockManager b, SceneObject _Candy) => ClearUnhandled(b);

    /// <summary>A locker cake is there at once.</summary>
    public void DestroyAndCollectAnim(collectCandyComplete ccc)
    {
        BurstAt(ccc.candySmall);
        StartClip(GetObjHitSound());
        // Without a target only this growth is skipped; the burst, the sound and the removal still
        // happen.
        if (ccc.targetObj != null) ccc.targetObj.DoScale(new Vector3(1.3f), 0.3f);
        Destroy(ccc.candySmall);
    }
}
