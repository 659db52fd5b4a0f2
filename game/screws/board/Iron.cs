namespace Vantor.Game;

/// <summary>The plate of which levels are made.</summary>
public class Iron : BaseIron;
