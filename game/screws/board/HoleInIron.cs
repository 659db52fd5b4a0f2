namespace Vantor.Game;

/// <summary>Marks a hole in a plate. A plate can be screwed on only at its markers.</summary>
public class HoleInIron : HoleBase;
