namespace Corvella.Framework;

/// <summary>Receives a plain message of the event bus.</summary>
public delegate void VxNotificationCenterDelegate(string message);
