namespace Vantor.Game;

/// <summary>Shows that a piece is waiting for a tap. The look is all in its template.</summary>
public class WaitClickStateView : StateView<WaitClick>;
