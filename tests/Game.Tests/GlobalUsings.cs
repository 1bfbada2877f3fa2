global using System.Numerics;
global using Saltwing.Engine;
