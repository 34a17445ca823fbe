namespace ProtoModels;

/// <summary>The hand that the player plays with.</summary>
public enum HandednessSettings
{
    RightHand = 0,
    LeftHand = 1,
}
