namespace Corvella.Framework;

/// <summary>Receives a text message of the event bus.</summary>
public delegate void VxNotificationCenterDelegate(string message);
