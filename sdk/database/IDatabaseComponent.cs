namespace Vantor.SDK;

/// <summary>Data that only some entries carry, whatever their class.</summary>
public interface IDatabaseComponent;
