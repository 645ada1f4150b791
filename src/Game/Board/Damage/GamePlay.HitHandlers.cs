using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Handlers of single kinds. Those of kinds that are not in the game yet clear the cell, so that a level with them can
/// be played: whoever builds a kind takes its handler from here to a file of its own.
/// </summary>
public partial class GamePlay
{
    /// <summary>A rocket square stays on its cell; the next cascade step fires it.</summary>
    public IEnumerator<Wait> case47(BlockManager b, SceneObject _Candy)
    {
        AddPoints(100, b);
        ReadyRocketForBlast.AddOnce(_Candy);
        yield return Wait.Frame;
    }

    // ---- To come ----

    public void case18(BlockManager b, SceneObject _Candy, int dir) => ClearUnhandled(b);

    public void case19(BlockManager b, SceneObject _Candy) => ClearUnhandled(b);

    public IEnumerator<Wait> case37(BlockManager b, SceneObject _Candy) => ClearUnhandledInSteps(b);

    public IEnumerator<Wait> case38(BlockManager b, SceneObject _Candy) => ClearUnhandledInSteps(b);

    public IEnumerator<Wait> case39(BlockManager b, SceneObject _Candy) => ClearUnhandledInSteps(b);

    public IEnumerator<Wait> case40(BlockManager b, SceneObject _Candy) => ClearUnhandledInSteps(b);

    public void case41(BlockManager b, SceneObject _Candy, bool fromAdjecentMatch) => ClearUnhandled(b);

    public void case42(BlockManager b, SceneObject _Candy, bool FromAdjecent) => ClearUnhandled(b);

    public void case44(BlockManager b, SceneObject _Candy, bool fromAdjecentMatch, bool isFromHammer) => ClearUnhandled(b);

    public void case45(SceneObject Candy, bool isFromPower)
    {
        if (returnBlockForCandy(Candy) is { } cell) ClearUnhandled(cell);
    }

    public void case48(BlockManager b, bool fromAdjecentMatch) => ClearUnhandled(b);

    public void case49(BlockManager b, bool fromAdjecent) => ClearUnhandled(b);

    public void case52(BlockManager b, bool fromAdjecentMatch) => ClearUnhandled(b);

    public void case53(BlockManager b, SceneObject _Candy, bool fromAdjecentMatch) => ClearUnhandled(b);

    public void case54(BlockManager b, SceneObject _Candy) => ClearUnhandled(b);

    public IEnumerator<Wait> case55(BlockManager b, SceneObject _Candy, bool fromAdjecentMatch) => ClearUnhandledInSteps(b);

    public void case57(BlockManager b) => ClearUnhandled(b);

    public void case58(BlockManager b, bool fromAdjecentMatch) => ClearUnhandled(b);

    public void case59(BlockManager b, SceneObject _Candy, bool fromAdjecentMatch, string adjecentMatchNo) => ClearUnhandled(b);

    public void case60(BlockManager b, bool fromAdjecentMatch) => ClearUnhandled(b);

    private IEnumerator<Wait> ClearUnhandledInSteps(BlockManager cell)
    {
        ClearUnhandled(cell);
        yield break;
    }

    private void ClearUnhandled(BlockManager cell)
    {
        var candy = cell._Candy;
        if (candy == null) return;
        Log.WarnOnce($"Objects of kind {candy.Kind()} have no handler yet: cleared like candies");
        ShowSplash(candy);
        ClearCell(cell, candy);
    }
}
