using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells that the player has passed a friend.</summary>
public sealed class FacebookAheadFriend : Component
{
    public int Level;
    public bool IsAheadOfAll;

    public void SetAhedadFriendData(int levelNo, bool isAheadAll) => (Level, IsAheadOfAll) = (levelNo, isAheadAll);
}
