using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows beside the board the crown that the map has shown last. No template of this edition holds it.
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
        var index = Math.Max((int)TrophyTournamentManager.Instance.ShownCrown - 1, 0);
        TrophyObject.Require<SpriteView>().Sprite = Pictures[index];
    }
}
