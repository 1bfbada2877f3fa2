global using System.Globalization;
global using System.Numerics;
global using Saltwing.Engine;
global using Saltwing.Tables;
