namespace Vantor.SDK;

/// <summary>A <see cref="PooledScrollPanel"/> with several cells in each line.</summary>
public class PooledScrollGridPanel : PooledScrollPanel;
