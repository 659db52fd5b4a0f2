namespace Vantor.SDK;

/// <summary>Handles messages of the page that hosts a browser build.</summary>
public interface IWebListener
{
    /// <summary>Whether the message was meant for this one.</summary>
    bool SetMessage(string pFuncName, string pData);

    /// <summary>A name for the log.</summary>
    string GetPluginName();
}
