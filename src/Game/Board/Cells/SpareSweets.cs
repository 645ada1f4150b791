using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Keeps the sweets that are off the board, and brings them back.</summary>
public sealed class SpareSweets : PartOfBoard
{
    /// <summary>Spare candies, taken when one enters the board and given back when one is cleared.</summary>
    private List<SceneObject> _GarbageList = [];

    private List<SceneObject> _StaticList = [];

    internal IReadOnlyList<SceneObject> All => _GarbageList;

    internal void Add(SceneObject sweet) => _GarbageList.Add(sweet);

    internal void AddStatic(SceneObject sweet) => _StaticList.Add(sweet);

    internal void Mix() => Chance.Shuffle(_GarbageList);

    /// <summary>Objects that were cleared and are not among the spares yet.</summary>
    private readonly HashSet<SceneObject> goingToPool = [];

    /// <summary>The last spare stays as long as there are others.</summary>
    internal SceneObject? TakeSpare()
    {
        if (_GarbageList.Count == 0) return null;
        var at = Chance.Range(0, _GarbageList.Count - 1);
        if (_GarbageList[at] == null) at = _GarbageList.FindIndex(spare => spare != null);
        if (at < 0) return null;
        var taken = _GarbageList[at];
        _GarbageList.RemoveAt(at);
        return taken;
    }

    /// <summary>Seven equal runs of spare candies, one for each colour; what is left over keeps its colour.</summary>
    internal void resetGarbage()
    {
        var run = _GarbageList.Count / 7;
        for (var i = 0; i < _GarbageList.Count; i++)
        {
            var colour = run == 0 ? 1 : i / run + 1;
            if (colour > 7) return;
            if (_GarbageList[i] != null) changeCandyColor(_GarbageList[i], colour, true);
        }
    }

    /// <summary>Takes 0.25 s; the object has left its cell before. One that is already back, or on its way, is left alone.</summary>
    internal IEnumerator<Wait> RecycleThisCandy(SceneObject? _Candy, bool doAnim)
    {
        if (_Candy == null || IsSpare(_Candy) || !goingToPool.Add(_Candy)) yield break;
        try
        {
            _Candy.Name = _Candy.PlainName();
            _Candy.SetKind(ObjectKind.Candy);
            _Candy.Layer = BoardLayer;
            Tween.Stop(_Candy);
            EffectPool.StopFollowing(_Candy);
            var picture = _Candy.Get<sp2dSprite>();
            if (doAnim)
            {
                var isDiamond = picture != null && picture.Sprite.Contains("_Diamond");
                Tween.ScaleTo(_Candy, new TweenArgs
                {
                    Scale = new Vector3(0.01f, 0.01f, 1),
                    Time = isDiamond ? 0.01f : 0.1f,
                    Ease = Ease.Linear,
                });
            }

            yield return Wait.Seconds(0.15f);
            if (_Candy == null) yield break;
            foreach (var part in _Candy.Children) Destroy(part);
            yield return Wait.Seconds(0.05f);
            SwitchLook(_Candy, picture, false);
            yield return Wait.Seconds(0.05f);
            if (_Candy != null) ReturnToSpares(_Candy, picture);
        }
        finally
        {
            goingToPool.Remove(_Candy!);
        }
    }

    private bool IsSpare(SceneObject candy) => !candy.ActiveSelf && _GarbageList.Contains(candy);

    private static void SwitchLook(SceneObject candy, sp2dSprite? picture, bool on)
    {
        if (candy == null) return;
        if (picture != null) picture.Enabled = on;
        var frames = candy.Get<FrameAnimation>();
        if (frames != null) frames.Enabled = on;
    }

    private void ReturnToSpares(SceneObject candy, sp2dSprite? picture)
    {
        SwitchLook(candy, picture, true);
        if (picture != null)
        {
            picture.SetSprite(Board.CandyPicture(candy.Colour()));
            picture.Color = Color.White;
        }

        // Whatever set it in motion meanwhile must not move it when it is on the board again.
        Tween.Stop(candy, withChildren: true);
        // One that was cleared as it came in would be hidden, too.
        if (candy.Get<TopEdge>() is { } edge) edge.MoveOn(float.PositiveInfinity);
        candy.SetActive(false);
        candy.SetKind(ObjectKind.Candy);
        candy.SetLayer(BoardLayer, withChildren: false);
        _GarbageList.Add(candy);
        candy.SetParent(GameProcess.instance!._GarbaseRoot);
        candy.Position = CellMaker.StockPosition;
        candy.LocalScale = Vector3.One;
        candy.LocalAngles = Vector3.Zero;
    }
}
