namespace Vantor.Game;

/// <summary>The producer view of a workshop.</summary>
public class FactoryViewController : ProducerViewController;
