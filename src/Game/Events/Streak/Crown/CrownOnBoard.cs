using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the player's crown for wins in a row beside the board. Templates of other editions of the game hold this part.
/// </summary>
public sealed class CrownOnBoard : Component
{
    public SceneObject? TrophyObject;

    /// <summary>Bronze, silver, gold.</summary>
    [Names(NameOf.Picture)]
    public List<string> Pictures = [];

    protected override void OnEnable()
    {
        if (TrophyObject == null || Pictures is not [var bronze, var silver, var gold, ..])
            return;
        TrophyObject.Require<SpriteView>().Sprite = TrophyTournamentManager.Instance.ShownCrown switch
        {
            CrownKind.Gold => gold,
            CrownKind.Silver => silver,
            // Also without a crown.
            _ => bronze,
        };
    }
}
