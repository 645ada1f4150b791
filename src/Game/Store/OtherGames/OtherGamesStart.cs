using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins to load the maker's other games. The main scene wakes it once the player has agreed to the terms.
/// </summary>
public sealed class OtherGamesStart : Component
{
    protected override void OnStart() => OtherGamesController.Instance.StartLoading();
}
