using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows beside the board the player's crown for wins in a row. Templates of other editions of the game hold this part;
/// this edition shows no crown there.
/// </summary>
public sealed class CrownOnBoard : Component
{
    public SceneObject? TrophyObject;

    /// <summary>Bronze, silver, gold.</summary>
    [Names(NameOf.Picture)]
    public List<string> Pictures = [];

    protected override void OnEnable()
    {
        if (TrophyObject == null || Pictures.Count < (int)CrownKind.Gold)
            return;
        // Without a crown the picture is that of bronze.
        var crown = (CrownKind)Math.Max((int)TrophyTournamentManager.Instance.ShownCrown, (int)CrownKind.Bronze);
        TrophyObject.Require<SpriteView>().Sprite = Pictures[crown - CrownKind.Bronze];
    }
}
