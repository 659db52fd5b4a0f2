namespace Vantor.SDK;

/// <summary>Marks a record that is exchanged with the profile server. The names of its public fields are the JSON keys.</summary>
public interface IDTObject;
