namespace Vantor.SDK;

/// <summary>The same for several cells in each line.</summary>
public class PooledScrollGridPanel : PooledScrollPanel;
