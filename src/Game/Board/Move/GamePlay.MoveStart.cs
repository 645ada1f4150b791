namespace Pelloria.Game;

/// <summary>What every move and every power begins with.</summary>
public partial class GamePlay
{
    /// <summary>Shuts the input and forgets the last move; the end-of-move step opens the input again.</summary>
    public void setVarBeforeMove()
    {
        InputController.instance.DisableInput();
        ofLastMove.Restore();
        matches = 0;
    }
}
