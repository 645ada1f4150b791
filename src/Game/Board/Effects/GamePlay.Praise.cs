using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A word of praise for many matches in one move.</summary>
public partial class GamePlay
{
    private static readonly string[] PraiseWords = ["sweet", "yummy", "delicious"];

    /// <param name="id">From 1; the higher, the greater the praise. Any other shows nothing.</param>
    public IEnumerator<Wait> showSatisfaction(int id)
    {
        if (id < 1 || id > PraiseWords.Length) yield break;
        var canvas = GameUIController.instance.UICanvas;
        var praise = Templates.Load("Prefabs/UIScreeens/satisfaction_text")?.Spawn(canvas == null ? GamePlayUI.instance!.Object : canvas, active: false);
        if (praise == null) yield break;
        praise.Require<SetSatisfactionText>().satisfaction_type = PraiseWords[id - 1];
        praise.LocalPosition = Vector3.Zero;
        praise.LocalScale = Vector3.One;
        praise.SetActive(true);
        // Not left to this routine: it would end with the board, and the word would stay.
        Destroy(praise, 2.5f);
    }
}
